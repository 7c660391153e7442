// Signed requests to the game's own web services. A request that gets no answer is silent, unless it takes a
// `failed`: that hears of refusal and silence alike.
#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "protocol/Url.h"

namespace corvanth::WebUtil {

using Reply = std::function<void(const boost::json::object& reply)>;
using Done = std::function<void()>;

bool isInUse();  // phones send them, and so does a desktop with IsWebServer on

// The body that proves to the service that the data is ours.
std::string makeUrlData(const Url::Params& params, std::int64_t time, const std::string& key);

const boost::json::object& dataOf(const boost::json::object& reply);  // empty when it has none

// The server manager
void requestServerList(std::optional<int> group, Reply success, Done failed = {});
void requestUpdate(std::function<void(const std::string& address)> done, Done silence);  // refused: an empty address
void requestPhoneCode(Reply success, Reply failure);
void requestPhoneCodeCheck(Reply success, Reply failure);
void openPackUrl();

// Accounts and orders
void requestLogin(std::function<void(const std::string& accessToken)> success, Done failed);
void requestPayGoods(const std::string& goodsId, double yuan, int moneyType = 1);  // and on to the platform's payment

// Bulletins and reports
void requestLoginBulletin(Reply success, Reply failure = {});
void requestUpdateBulletin(Reply success, Reply failure = {});
void requestPhoneIP();
void uploadLoginStep(int step);  // LOGIN_STEP_...
void uploadError(const std::string& report);
struct UserQuestion {
    int type = 0, node = 0, sub_node = 0;
    std::string title, content;
};
void uploadUserQuestion(const UserQuestion& question, Reply success, Reply failure = {});

// Voice files, unsigned. Their names end with ten digits of time and ".ogg".
void uploadVoice(const std::string& file, const std::string& fileName, Done success, Done failure);
void downloadVoice(const std::string& fileName, const std::string& saveTo, Done success, Done failure);

int getDevOS();  // 1 Android, 2 iOS, 3 any other
inline constexpr int ADULT = 1;

}  // namespace corvanth::WebUtil
