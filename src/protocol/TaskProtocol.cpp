// The codecs of the messages of TaskProtocol.h.
#include "protocol/TaskProtocol.h"

#include "protocol/MessageCodec.h"

// Lists all messages of the header by ascending id, 24001 to 24016; 24005, 24008 and 24009 are not
// used here.
CORVANTH_PROTOCOL(TaskProtocol, CS_TASK_INFO, SC_MAIN_TASK_INFO, SC_DAILY_TASK_INFO, SC_UPDATE_MAIN_TASK,
                  CS_SUBMIT_TASK, CS_GET_ACTIVENESS_AWARD, CS_GUIDE_INFO, SC_GUIDE_INFO, CS_GUIDE_COMPLETE,
                  SC_STORY_TASK_INFO, CS_SUBMIT_STORY_TASK, SC_SUBMIT_STORY_TASK, CS_GUIDE_DETAIL)
