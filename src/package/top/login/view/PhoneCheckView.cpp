/*
 * Asks the web service for a code to a phone number, then sends the typed code for checking, and
 * shows the outcome of either in the same label. Number and code are put into the SDK's device
 * info before their request goes out. A refusal is turned into words by reasonOf, which needs to
 * know which request failed.
 */
#include "package/top/login/view/PhoneCheckView.h"

#include "core/GameMode.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "platform/io/Json.h"

namespace corvanth {
namespace {

using Reply = boost::json::object;

constexpr int TEXT_BAD_REQUEST = 501023, TEXT_BAD_SIGN = 501024, TEXT_TOO_OFTEN = 501025, TEXT_NOT_LISTED = 501026,
              TEXT_NO_SERVICE = 501027, TEXT_WRONG_CODE = 501028, TEXT_OLD_CODE = 501029, TEXT_SENT_ALREADY = 501030,
              TEXT_PASSED_ALREADY = 501031, TEXT_SENT = 501032, TEXT_NOT_SENT = 501033, TEXT_PASSED = 501034,
              TEXT_REFUSED = 501035;

// Bits, so that a row of REASONS can serve both requests: BOTH is 3 and matches 1 as well as 2.
enum Request { GET_CODE = 1, CHECK = 2, BOTH = GET_CODE | CHECK };

struct Reason {
    int status;
    Request of;
    int text;
};
constexpr Reason REASONS[] = {
    {3, BOTH, TEXT_BAD_REQUEST},  {10, BOTH, TEXT_BAD_SIGN},          {15, BOTH, TEXT_TOO_OFTEN},
    {401, BOTH, TEXT_NOT_LISTED}, {402, GET_CODE, TEXT_NO_SERVICE},   {403, CHECK, TEXT_WRONG_CODE},
    {404, CHECK, TEXT_OLD_CODE},  {405, GET_CODE, TEXT_SENT_ALREADY}, {406, GET_CODE, TEXT_PASSED_ALREADY}};

// Status 403 gives the wrong-code text for CHECK, but nothing for GET_CODE. An unlisted status
// also gives an empty string, and the refusal is then shown without a reason.
std::string reasonOf(const Reply& reply, Request request) {
    for (const Reason& reason : REASONS)
        if (reason.status == nx::jsonNumber(reply, "status") && (reason.of & request)) return lang(reason.text);
    return {};
}

}  // namespace

void PhoneCheckView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_getcode", &PhoneCheckView::onGetCode);
    bindClick("btn_check", &PhoneCheckView::onCheck);
}

// Clears the outcome of an earlier try.
void PhoneCheckView::active() { tell(""); }

void PhoneCheckView::onGetCode() {
    Game->Sdk.Info.device.phoneNumber = getText("Editbox_phone");
    const auto sent = [this](const Reply&) { tell(lang(TEXT_SENT)); };
    const auto refused = [this](const Reply& reply) { tell(lang(TEXT_NOT_SENT, reasonOf(reply, GET_CODE))); };
    WebUtil::requestPhoneCode(opening().guard(sent), opening().guard(refused));
}

void PhoneCheckView::onCheck() {
    Game->Sdk.Info.device.phoneCode = getText("Editbox_code");
    const auto passed = [this](const Reply&) { tell(lang(TEXT_PASSED)); };
    const auto refused = [this](const Reply& reply) { tell(lang(TEXT_REFUSED, reasonOf(reply, CHECK))); };
    WebUtil::requestPhoneCodeCheck(opening().guard(passed), opening().guard(refused));
}

}  // namespace corvanth
