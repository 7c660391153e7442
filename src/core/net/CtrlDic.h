// Which controller answers for a message, for developers who follow one.
#pragma once

#include <map>

#include "protocol/Protocol.h"

namespace corvanth {

class BaseController;

std::map<PacketID, BaseController*> getCtrlDic();  // of the loaded features

}  // namespace corvanth
