/*
 * Applies the table macro to the task, activity box and title card rows.
 */
#include "config/rows/TaskRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(DailyActivityRow);
CORVANTH_TABLE(DailyTaskRow);
CORVANTH_TABLE(InsetRow);
CORVANTH_TABLE(MainTaskRow);
CORVANTH_TABLE(StoryTaskRow);
