/*
 * Answers the web requests of a game client: files, voice messages, login, orders and payments,
 * the server list, phone codes, bulletins and reports. answer deals with the plain paths itself
 * and passes the rest to answerSigned, which checks the signature, picks a method from its table
 * and wraps the result or refusal in JSON. Whatever concerns the world is done inside _game.call.
 * Orders and phone checks are kept between requests: order must come before takePayment, and
 * sendCode before checkCode.
 */
#include "server/web/WebServices.h"

#include <algorithm>
#include <boost/json.hpp>
#include <cmath>
#include <filesystem>
#include <fstream>

#include "config/Config.h"
#include "config/rows/ShopRows.h"
#include "protocol/SysProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/Secrets.h"
#include "server/features/shop/Payments.h"

namespace corvanth {
namespace {

namespace fs = std::filesystem;
namespace json = boost::json;

// These numbers go out in the JSON replies, so changing one changes what clients read.
enum Status {
    GRANTED = 1,
    BAD_PARAMETERS = 3,
    BAD_SIGN = 10,
    UNKNOWN_PHONE = 401,
    WRONG_CODE = 403,
    OLD_CODE = 404,
    SENT_ALREADY = 405,
    VERIFIED_ALREADY = 406
};
// Not a std::exception: it is meant for the catch in answerSigned, which makes a JSON reply of it,
// and not for the one in HttpServer, which would answer with status 500.
struct Refused {
    Status status;
    const char* message;
};
void require(bool holds, Status status, const char* message) {
    if (!holds) throw Refused{status, message};
}

const HttpServer::Reply BAD_REQUEST{400}, NOT_FOUND{404}, NOT_AVAILABLE{503};
// The order matters, as nameUpdateFolder picks one by index.
constexpr std::string_view UPDATE_FOLDERS[] = {"/android/corvanth_9001/", "/ios/corvanth_9001/"};
constexpr double CODE_PAUSE = 60, CODE_LIFE = 300;  // seconds
constexpr int CODE_TRIES = 5;

// An empty text is no number. sendCode uses the checked text as a file name, so nothing but digits
// may pass.
bool isNumber(const std::string& text) {
    return !text.empty() && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}

// Whether a name from a request stays below the folder it is joined to. Absolute paths, names
// ending in a slash, names with a null character and any ".." step are refused, even "a/../b",
// while "a..b" is an ordinary name.
bool staysInside(const std::string& name) {
    const fs::path path(name);
    return path.is_relative() && path.has_filename() && name.find('\0') == name.npos &&
           std::none_of(path.begin(), path.end(), [](const fs::path& step) { return step == ".."; });
}

// Creates the folders on the way. The flush brings a failed write to light before the stream is
// tested. By default the old content is replaced, and std::ios::app adds to it.
void write(const fs::path& file, std::string_view content, std::ios::openmode mode = std::ios::trunc) {
    fs::create_directories(file.parent_path());
    if (!(std::ofstream(file, std::ios::binary | mode) << content << std::flush))
        throw std::runtime_error("cannot write " + file.string());
}

}  // namespace

WebServices::WebServices(GameServer& game, Settings settings)
    : _game(game),
      _settings(std::move(settings)),
      _http(_settings.port, [this](const HttpServer::Request& request) { return answer(request); }) {
    // Settings without a key take the one from the configuration, and answerSigned checks
    // signatures with whichever it is.
    if (_settings.key.empty()) _settings.key = Config().WEB_KEY;
}

std::string WebServices::address() const { return "http://127.0.0.1:" + std::to_string(_http.port()); }

// The time is captured by reference, so this relies on call having run the function before it
// returns.
double WebServices::now() const {
    double time = 0;
    _game.call([&] { time = _game.world().clock.now(); });
    return time;
}

HttpServer::Reply WebServices::answer(const HttpServer::Request& request) {
    const std::string& path = request.path;
    // The rest of the path is decoded before sendFile checks it, so that a ".." written as
    // "%2e%2e" is seen as one.
    for (const std::string_view folder : UPDATE_FOLDERS)
        if (path.starts_with(folder)) return sendFile("updates", Url::urlDecode(path.substr(folder.size())));
    if (path == "/voice/Index/index") return sendFile("voice", Url::parseURL(request.query)["fileName"]);
    if (path == "/voice/Index/upload") return takeVoice(request);
    if (path == "/sdk/Pay/notify") return takePayment(Url::parseURL(request.query)["ticket"]);
    if (path == "/mgr/ApiServer/newPackageUploadJump/g/4") return {.body = "Corvanth: git pull && ./play\n"};
    return answerSigned(request);
}

// Endpoints match by the beginning of the path, so more may follow it. An unknown path gets status
// 404, but a refusal is an ordinary 200 reply whose JSON carries the status.
HttpServer::Reply WebServices::answerSigned(const HttpServer::Request& request) {
    static constexpr std::pair<std::string_view, Data (WebServices::*)(Params&)> ENDPOINTS[] = {
        {"/sdk/User/Login/", &WebServices::login},
        {"/sdk/Pay/order/", &WebServices::order},
        {"/mgr/ApiServer/getPfSrvList/", &WebServices::listServers},
        {"/mgr/ApiServer/getHotUpdateInfo/", &WebServices::nameUpdateFolder},
        {"/mgr/PhoneCode/sendCode/", &WebServices::sendCode},
        {"/mgr/PhoneCode/checkCode/", &WebServices::checkCode},
        {"/gms/Api/Bulletin/", &WebServices::listBulletins},
        {"/gms/Api/ClientServer/", &WebServices::keepReport},
        {"/gms/IpInfo/getClientIP/", &WebServices::tellAddress}};
    const auto endpoint = std::ranges::find_if(ENDPOINTS, [&](auto& e) { return request.path.starts_with(e.first); });
    if (endpoint == std::end(ENDPOINTS)) return NOT_FOUND;
    json::object reply;
    try {
        Params form = Url::parseURL(request.body);
        // The signature covers the data field as it stands after the outer form is decoded. That
        // field is itself a form, which is taken apart only once the signature fits.
        require(form["sign"] == hexMd5(form["data"] + form["time"] + _settings.key), BAD_SIGN, "wrong sign");
        Params params = Url::parseURL(form["data"]);
        // Set after parsing, so that a field called "path" in the form cannot take its place.
        // keepReport writes it down with the rest.
        params["path"] = request.path;
        // The plus turns the enum value into a plain integer for the JSON.
        reply = {{"status", +GRANTED}, {"data", (this->*endpoint->second)(params)}};
    } catch (const Refused& refused) {
        reply = {{"status", +refused.status}, {"errorcode", +refused.status}, {"message", refused.message}};
    }
    return {.body = json::serialize(reply)};
}

// ---- Files

HttpServer::Reply WebServices::sendFile(const std::string& folder, const std::string& name) const {
    const fs::path file = fs::path(_settings.folder) / folder / name;
    // A folder or a missing file gets the same reply as a refused name.
    if (!staysInside(name) || !fs::is_regular_file(file)) return NOT_FOUND;
    std::ifstream stream(file, std::ios::binary);
    return {.body = {std::istreambuf_iterator<char>(stream), {}}};
}

// A form of one field: its content lies between the first empty line and the last boundary.
HttpServer::Reply WebServices::takeVoice(const HttpServer::Request& request) const {
    constexpr std::string_view BOUNDARY = "boundary=", EMPTY_LINE = "\r\n\r\n";
    const std::string name = Url::parseURL(request.query)["fileName"], &body = request.body;
    const std::size_t boundary = request.contentType.find(BOUNDARY);
    if (!staysInside(name) || boundary == std::string::npos) return BAD_REQUEST;
    // If there is no empty line, begin is meaningless, which is why head is tested before anything
    // is cut out.
    const std::size_t head = body.find(EMPTY_LINE), begin = head + EMPTY_LINE.size();
    // Searched from the back, so content that happens to hold the boundary is not cut short.
    const std::size_t end = body.rfind("\r\n--" + request.contentType.substr(boundary + BOUNDARY.size()));
    // The field name has to stand before the empty line. If it is missing, find gives npos, which
    // is greater than head and so refused as well. An empty file has end equal to begin and is
    // accepted.
    if (head == body.npos || end == body.npos || end < begin || body.find("name=\"inputfile\"") > head)
        return BAD_REQUEST;
    write(fs::path(_settings.folder) / "voice" / name, std::string_view(body).substr(begin, end - begin));
    return {};
}

// ---- Accounts and orders

// There is no platform to ask whether the token is its own: as in the game server, any name is an account.
WebServices::Data WebServices::login(Params& params) {
    require(!params["account_id"].empty() && !params["sid"].empty(), BAD_PARAMETERS, "no account");
    return {{"access_token", accessToken(initialSign(_game.settings()), params["account_id"])}};
}

// Checks player, goods and price in the world and notes the order under a new ticket. A refusal
// leaves by exception before that, so no ticket exists for it.
WebServices::Data WebServices::order(Params& params) {
    const Order order{{std::atoll(params["player_id"].c_str())}, std::atoi(params["itemId"].c_str())};
    _game.call([&] {
        Player* player = _game.world().findPlayer(order.player);
        require(player && !player->isLord() && player->account == params["account_id"], BAD_PARAMETERS,
                "not his player");
        const PayGoodsRow* goods = content(_game.world()).getConfig<PayGoodsRow>().find(order.goods);
        require(goods && player->state<Payments>().mayBuy(*goods), BAD_PARAMETERS, "not on sale");
        // The price arrives in whole units with decimals and is compared in hundredths. Rounding
        // is needed because 19.99 * 100 comes out slightly below 1999 in floating point.
        require(std::round(std::atof(params["money"].c_str()) * 100) == goods->fen, BAD_PARAMETERS, "wrong price");
    });
    const std::string ticket = makeTicket();
    _orders.emplace(ticket, order);
    // The payment goes by the ticket in the address alone; the order id is only a shortened hash
    // of it.
    return {{"order_id", hexMd5(ticket).substr(0, 16)},
            {"url", Url::makeURL(address() + "/sdk/Pay/notify", {{"ticket", ticket}})}};
}

// As a request of the player, so that the saved world knows of it.
HttpServer::Reply WebServices::takePayment(const std::string& ticket) {
    // Takes the order out before the purchase is tried, so one ticket cannot pay twice: a second
    // call gets 404. A purchase that fails uses the ticket up too, and the player has to order
    // again.
    const auto paid = _orders.extract(ticket);
    if (!paid) return NOT_FOUND;
    const Order& order = paid.mapped();
    bool isDone = false;
    _game.call([&] {
        isDone = _game.world().findPlayer(order.player)->ask(CS_GM_COMMAND{"pay " + std::to_string(order.goods)});
    });
    return isDone ? HttpServer::Reply{} : NOT_AVAILABLE;
}

// ---- The server manager

WebServices::Data WebServices::listServers(Params& params) {
    const SvrInfo local = Config().SvrList.front();
    json::array recent, players;
    _game.call([&] {
        for (const auto& [id, player] : _game.world().players()) {
            // Players without an account are passed over, or a request with no user name would
            // match them.
            if (player->account.empty() || player->account != params["user_name"]) continue;
            recent.push_back(
                {{"srv_id", local.sid}, {"login_time", static_cast<std::int64_t>(_game.world().lastPlayed())}});
            players.push_back({{"srv_id", local.sid}, {"player_name", player->name}});
        }
    });
    // The port comes from the running game, as it may differ from the configured one.
    const json::object server{{"srv_id", local.sid}, {"srv_name", local.name},      {"srv_type", local.group},
                              {"domain", local.ip},  {"client_port", _game.port()}, {"status", 1},
                              {"is_recommend", 1}};
    const json::object group{{"srv_type", local.group}, {"type_name", Config().SvrGroupList.front().name}};
    return {{"srv_list", json::array(1, server)},
            {"group_list", json::array(1, group)},
            {"recent_login_srv", recent},
            {"my_srv_player_info", players}};
}

WebServices::Data WebServices::nameUpdateFolder(Params& params) {
    // The comparison serves as the index: "2" gives 1, the second folder, and anything else 0. The
    // last slash is then dropped, so "/ios/corvanth_9001/" becomes "/ios/corvanth_9001".
    std::string_view folder = UPDATE_FOLDERS[params["devOS"] == "2"];
    folder.remove_suffix(1);
    return {{"hot_update_url", address() + std::string(folder)}};
}

WebServices::Data WebServices::sendCode(Params& params) {
    constexpr std::size_t PHONE_DIGITS = 11;
    const std::string& number = params["phone"];
    require(isNumber(number), BAD_PARAMETERS, "no phone number");
    require(number.size() == PHONE_DIGITS, UNKNOWN_PHONE, "not on the list");
    PhoneCheck& check = _phones[number];
    require(!check.isVerified, VERIFIED_ALREADY, "verified already");
    // Verified numbers are refused first, whatever the time. For others this keeps CODE_PAUSE
    // seconds between two codes.
    require(now() - check.sent >= CODE_PAUSE, SENT_ALREADY, "sent already");
    // Always six digits, from 100000 to 999999: the hex digits 000f4240 are 1000000, the remainder
    // is 100000 and the code 200000. The whole entry is replaced, so the old code no longer counts
    // and the tries start afresh.
    check = {.code = std::to_string(100000 + std::stoul(makeTicket().substr(0, 8), nullptr, 16) % 900000),
             .sent = now()};
    write(fs::path(_settings.folder) / "sms" / number, check.code);
    return {};
}

WebServices::Data WebServices::checkCode(Params& params) {
    const auto known = _phones.find(params["phone"]);
    require(known != _phones.end(), UNKNOWN_PHONE, "not on the list");
    PhoneCheck& check = known->second;
    // A try is counted only while the code is young enough, and before it is compared. After five
    // wrong ones even the right code is refused as run out, until sendCode makes a new one.
    require(now() - check.sent <= CODE_LIFE && ++check.tries <= CODE_TRIES, OLD_CODE, "the code has run out");
    require(params["code"] == check.code, WRONG_CODE, "wrong code");
    // From now on sendCode refuses this number.
    check.isVerified = true;
    return {};
}

// ---- Bulletins and reports

WebServices::Data WebServices::listBulletins(Params&) {
    json::array list;
    for (const char* content :
         {"<font color=#f5dc9c>开服公告</font><br/>汉室倾颓，群雄并起。诸位主公且筑城积粮，招贤纳士，共逐天下。",
          "<font "
          "color=#f5dc9c>本地服务器</font><br/>此间天下只在本机之中。退出游戏后，城池与部队俱在，营造与行军照常计时。"})
        list.push_back({{"content", content}});
    return {{"bulletin_list", list}};
}

WebServices::Data WebServices::tellAddress(Params&) { return "127.0.0.1"; }

WebServices::Data WebServices::keepReport(Params& params) {
    json::object report;
    for (const auto& [name, value] : params) report[name] = value;
    // Adds one line of JSON for each report, so the file can be read line by line.
    write(fs::path(_settings.folder) / "reports.log", json::serialize(report) + "\n", std::ios::app);
    return {};
}

}  // namespace corvanth
