/*
 * Fills a list with one button for each row of a constant table and runs that row's function on a
 * click. A row without a function still writes its name to the log, which shows that the click
 * arrived.
 */
#include "package/top/test/view/TestView.h"

#include "core/utils/LogUtil.h"
#include "package/top/test/TestController.h"

namespace corvanth {
namespace {

struct TestCase {
    std::string_view funcName, name;
    void (*run)(TestController&) = nullptr;
};

// To try something, give a row its function:
//     {"test1", "测试用例1", [](TestController&) { ctrl<BagController>().openBagView(); }}
constexpr TestCase TEST_TYPE[] = {
    {"test1", "测试用例1"}, {"test2", "测试用例2"},   {"test3", "测试用例3"}, {"test4", "测试用例4"},
    {"test5", "测试用例5"}, {"test6", "测试用例6"},   {"test7", "测试用例7"}, {"test8", "测试用例8"},
    {"test9", "测试用例9"}, {"test10", "测试用例10"},
};

void runCase(const TestCase& test) {
    if (test.run) test.run(ctrl<TestController>());
    // Logged after the run, so a case that throws leaves no line here.
    logInfo("click call back:" + std::string(test.funcName));
}

}  // namespace

void TestView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("test_title_pictxt");
    showList("lv1_btns", TEST_TYPE, [](Cell button, const TestCase& test) {
        button.setText("lab_caption", test.name);
        // Captures a copy of the row, which is just two string views and a function pointer.
        button.bindClick([test] { runCase(test); });
    });
}

}  // namespace corvanth
