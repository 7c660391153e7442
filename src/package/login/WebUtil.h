// Signed requests to the game's own web services; only phones send them. One that gets no answer is silent: whoever asks
// must not depend on it.
#pragma once

#include <boost/json/fwd.hpp>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace corvanth::WebUtil {

using Params = std::vector<std::pair<std::string, std::string>>;
using Reply = std::function<void(const boost::json::object& reply)>;

// The body that proves to the service that the data is ours.
std::string makeUrlData(const Params& params, std::int64_t time, const std::string& key);

// `done` hears of replies that mean success.
void openUrlByPostJson(const std::string& url, const Params& params, Reply done = {});

void requestServerList(std::optional<int> group, Reply done);
void requestLoginBulletin(Reply done);
void uploadLoginStep(int step);  // LOGIN_STEP_...
void uploadError(const std::string& report);
int getDevOS();                  // 1 Android, 2 iOS, 3 any other

}  // namespace corvanth::WebUtil
