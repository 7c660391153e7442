/*
 * Runs the update as a chain in which the answer to one step starts the next: address, version,
 * comparison, download, saving, restart. A step that fails goes to openRetryUI, which is told
 * where to take the chain up again. The chain may begin on updated files, but a difference or a
 * message to the player first restarts the game with them hidden. Apart from the chain, watchTrial
 * and endTrial frame the first moments on updated files, in which an error refuses them.
 */
#include "package/top/hotupdate/HotUpdateController.h"

#include <cstdio>

#include "config/Lang.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "core/update/ContentCheck.h"
#include "core/utils/LogUtil.h"
#include "package/common/tips/TipsController.h"
#include "package/top/login/LoginController.h"
#include "platform/Engine.h"
#include "platform/GameThread.h"
#include "platform/io/Files.h"

namespace corvanth {
namespace {

constexpr int TEXT_OFFLINE = 501003, TEXT_NO_CONNECTION = 501004, TEXT_NO_WIFI = 501005, TEXT_BAD_UPDATE = 501006,
              TEXT_ENTER = 501007, TEXT_FAILED = 501008;
constexpr std::size_t MOST_FILES_NAMED = 4;  // more would not fit the box

std::string megabytes(std::int64_t bytes) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2fMB", static_cast<double>(bytes) / MB_SIZE);
    return text;
}

}  // namespace

HotUpdateController::HotUpdateController()
    : _versions(Game->Files), _installed(Game->Files), _trial(Game->Files.writablePath()) {}

HotUpdateController::~HotUpdateController() {
    // Still set only if the trial has not ended; endTrial empties it.
    if (_formerHandler) nx::setErrorHandler(std::move(_formerHandler));
}

void HotUpdateController::init() {
    BaseController::init();
    // A start on the shipped files is not watched, as an error there says nothing against the
    // update.
    if (isOnUpdates() && _trial.isRunning()) watchTrial();
    Game->checkHotUpdate = [this](std::function<void()> complete) { checkHotUpdate(std::move(complete)); };
    _logic.showWaiting = [](bool waits) { ctrl<TipsController>().showWaiting(waits); };
}

// One error is enough: the restart takes the shipped files.
void HotUpdateController::watchTrial() {
    // The handler needs the former one, which is known only once the new one is set, so both share
    // a slot that is filled just after. The trial is copied in and the controller is not captured,
    // so the handler does not lean on its lifetime.
    const auto former = std::make_shared<nx::ErrorHandler>();
    const auto refuse = [former, trial = _trial,
                         &gameThread = nx::Engine::get().gameThread()](std::exception_ptr error) {
        (*former)(error);
        trial.refuse();
        // Posted to the game thread, so that the restart does not run inside the error handler.
        gameThread.post([] { Game->restartGame(); });
    };
    *former = nx::setErrorHandler(refuse);
    _formerHandler = *former;
    _life = nx::Engine::get().listenLife([this](nx::Engine::Life life) {
        if (life == nx::Engine::Life::BACKGROUND) _trial.pass();  // the system may end it there
    });
}

void HotUpdateController::endTrial() {
    // A filled _formerHandler is also the sign that a trial is on; emptying it keeps the
    // destructor from setting the handler a second time.
    nx::setErrorHandler(std::exchange(_formerHandler, {}));
    _life.reset();
    _trial.pass();
}

void HotUpdateController::startedUp() {
    constexpr float FIRST_LOOK = 1;  // the login screen is drawn
    // Errors within this second still count against the update.
    if (_formerHandler) _trialEnds.after(FIRST_LOOK, [this] { endTrial(); });
    checkExtUpdate();
}

bool HotUpdateController::isOnUpdates() const { return !Game->Files.hidesUpdates() && _trial.hasUpdates(); }

void HotUpdateController::restartToUpdate() {
    _trial.hideUpdatesOnce();
    Game->restartGame();
}

void HotUpdateController::tell(std::string text, std::function<void()> onOk, std::string button) {
    // On updated files no box opens: the game restarts, and the text and onOk are dropped.
    if (isOnUpdates()) return restartToUpdate();
    openTipsMessage({.msg = std::move(text),
                     .okCallBack = std::move(onOk),
                     .okLabel = std::move(button),
                     .isShowCancel = false,
                     .mustAnswer = true});
}

void HotUpdateController::checkHotUpdate(std::function<void()> complete) {
    addLogMsg("检查更新");
    _completeCallBack = std::move(complete);
    startUpdate();
}

void HotUpdateController::checkExtUpdate() {
    if (Game->Settings.IsExt) _extLogic.checkDownload();
}

void HotUpdateController::startUpdate() {
    addLogMsg("开始热更新");
    if (!Game->Sdk.Util.getNetWorkState()) tell(lang(TEXT_OFFLINE), [] { nx::Engine::get().quit(); });
    // Ends what an earlier check may have left running.
    _logic.stopDownload();
    requestUpdateUrl();
}

void HotUpdateController::requestUpdateUrl() {
    addLogMsg("请求热更新地址");
    const auto onAnswer = [this](const std::string& address) {
        // An answer without an address counts as a failure and can be tried again.
        if (address.empty()) return openRetryUI(&HotUpdateController::requestUpdateUrl);
        _logic.setUpdateUrl(address);
        WebUtil::uploadLoginStep(LOGIN_STEP_UPDATE_URL);
        checkVersion();
    };
    // Without any answer the player has the choice: OK quits, and cancel leads on to the retry
    // box.
    WebUtil::requestUpdate(onAnswer, [this] {
        if (isOnUpdates()) return restartToUpdate();
        ctrl<TipsController>().openTipsWebUtilView(
            {.msg = lang(TEXT_NO_CONNECTION),
             .okCallBack = [] { nx::Engine::get().quit(); },
             .cancelCallBack = [this] { openRetryUI(&HotUpdateController::requestUpdateUrl); },
             .mustAnswer = true});
    });
}

void HotUpdateController::checkVersion() {
    addLogMsg("对比热更新版本");
    // The answer isNewest can be overruled. If the updates are hidden and the trial does not allow
    // them, a differing sum of the file map still leads to diffFile, even where the version counts
    // as the newest.
    _logic.checkVersion([this](bool ok, bool isNewest) {
        if (!ok) {
            addLogMsg("对比文件失败");
            return openRetryUI(&HotUpdateController::checkVersion);
        }
        WebUtil::uploadLoginStep(LOGIN_STEP_UPDATE_VERSION);
        // The version that failed here may have been mended without a new number.
        if (Game->Files.hidesUpdates() && !_trial.mayUseUpdates() &&
            _versions.getServerVersionInfo()->fileMapMd5 != _versions.getVersionInfo()->fileMapMd5)
            isNewest = false;
        addLogMsg(isNewest ? "没有最新文件，结束更新" : "开始对比文件");
        isNewest ? finishUpdate() : diffFile();
    });
}

void HotUpdateController::finishUpdate() {
    // Must come before the next line: with no updates there is nothing to hide, so no restart
    // follows and the game goes on.
    if (!_trial.hasUpdates()) Game->Files.hideUpdates(false);  // packs may come yet
    // Hidden updates that may be used need a restart to take effect. Those that may not stay
    // hidden, and the game goes on with the shipped files.
    if (Game->Files.hidesUpdates() && _trial.mayUseUpdates()) return Game->restartGame();
    _completeCallBack();
}

void HotUpdateController::diffFile() {
    if (isOnUpdates()) return restartToUpdate();
    Game->Files.hideUpdates(true);
    addLogMsg("对比热更新文件");
    _logic.diffAllFile([this](bool ok, std::int64_t bytes) {
        if (!ok) return openRetryUI(&HotUpdateController::checkVersion);
        const auto download = [this] {
            _isAskDownload = true;
            goOn(&HotUpdateController::startDownload);
        };
        // Set as soon as a download was agreed to or began on wifi, so that a retry, which comes
        // through here again, does not ask twice.
        if (_isAskDownload || Game->Sdk.Util.isWifiEnabled()) return download();
        tell(lang(TEXT_NO_WIFI, megabytes(bytes)), download);
    });
}

void HotUpdateController::startDownload() {
    addLogMsg("开始下载");
    const auto done = [this](bool ok, const std::vector<std::string>& failedFiles) {
        // Goes back to the version and not to the download, so that the files are compared again
        // before anything more is fetched.
        if (!ok) return openRetryUI(&HotUpdateController::checkVersion, failedFiles);
        WebUtil::uploadLoginStep(LOGIN_STEP_UPDATE_DOWNLOAD);
        goOn(&HotUpdateController::saveDownload);
    };
    _logic.startDownload(done, [](const UpdateProgress& now) { ctrl<LoginController>().showUpdateProgress(now); });
}

void HotUpdateController::saveDownload() {
    addLogMsg("保存下载文件");
    WebUtil::uploadLoginStep(LOGIN_STEP_UPDATE);
    _logic.removeLeftovers();
    // The box then names the version file as the one that failed.
    if (!_versions.saveAllVersion()) return openRetryUI(&HotUpdateController::checkVersion, {VERSION_PATH});
    _trial.countTry();  // first, in case that reading them never ends
    // An empty result means that nothing unreadable was found. The trial then passes, and the
    // restart takes up the new files.
    const std::string unreadable = findUnreadable(Game->Files.writableFile(PACKAGE_FOLDER));
    if (unreadable.empty()) {
        _trial.pass();
        return Game->restartGame();
    }
    _trial.refuse();
    logError("the update cannot be used: " + unreadable);
    // The box does open here, since diffFile has hidden the updates. Its button enters the game
    // through the callback for a finished check, with no restart.
    tell(lang(TEXT_BAD_UPDATE), _completeCallBack, lang(TEXT_ENTER));
}

void HotUpdateController::goOn(Step step) {
    constexpr float ONE_FRAME = 0.01f;  // so that the last figures are drawn
    // The delay also lets the callback of the step before return before the next one begins.
    _nextStep.after(ONE_FRAME, [this, step] { (this->*step)(); });
}

void HotUpdateController::openRetryUI(Step step, const std::vector<std::string>& failedFiles) {
    std::string text = lang(TEXT_FAILED);
    // Six failed files give four names and the ellipsis, while four give just the names. They are
    // escaped, as the box reads markup.
    for (std::size_t i = 0; i < std::min(failedFiles.size(), MOST_FILES_NAMED); ++i)
        text += " " + escapeMarkup(failedFiles[i]) + " ";
    if (failedFiles.size() > MOST_FILES_NAMED) text += "…";
    tell(
        text, [this, step] { (this->*step)(); }, lang(Texts::RETRY));
}

}  // namespace corvanth
