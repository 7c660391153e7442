#include "package/top/login/view/PhoneCheckView.h"

#include "core/GameMode.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "platform/io/Json.h"

namespace corvanth {
namespace {

using Reply = boost::json::object;

enum Request { GET_CODE = 1, CHECK = 2, BOTH = GET_CODE | CHECK };

struct Reason {
    int status;
    Request of;
    const char* text;
};
constexpr Reason REASONS[] = {{3, BOTH, "请求参数错误"},
                              {10, BOTH, "签名错误"},
                              {15, BOTH, "请求时间过频"},
                              {401, BOTH, "手机不在白名单"},
                              {402, GET_CODE, "阿里接口异常"},
                              {403, CHECK, "验证码错误"},
                              {404, CHECK, "验证码已过期"},
                              {405, GET_CODE, "已发送，请勿重复发送"},
                              {406, GET_CODE, "手机已校验，可直接进入公司内网"}};

std::string reasonOf(const Reply& reply, Request request) {
    for (const Reason& reason : REASONS)
        if (reason.status == nx::jsonNumber(reply, "status") && (reason.of & request)) return reason.text;
    return {};
}

}  // namespace

void PhoneCheckView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_getcode", &PhoneCheckView::onGetCode);
    bindClick("btn_check", &PhoneCheckView::onCheck);
}

void PhoneCheckView::active() { tell(""); }

void PhoneCheckView::onGetCode() {
    Game->Sdk.Info.device.phoneNumber = getText("Editbox_phone");
    const auto sent = [this](const Reply&) { tell("获取手机验证码成功"); };
    const auto refused = [this](const Reply& reply) { tell("获取手机验证码出错:" + reasonOf(reply, GET_CODE)); };
    WebUtil::requestPhoneCode(opening().guard(sent), opening().guard(refused));
}

void PhoneCheckView::onCheck() {
    Game->Sdk.Info.device.phoneCode = getText("Editbox_code");
    const auto passed = [this](const Reply&) { tell("手机验证码校验成功，可以进入公司内网，七天有效"); };
    const auto refused = [this](const Reply& reply) { tell("手机验证码校验出错:" + reasonOf(reply, CHECK)); };
    WebUtil::requestPhoneCodeCheck(opening().guard(passed), opening().guard(refused));
}

}  // namespace corvanth
