// What screens cost: a long list beside a short one, setting what is already set, and a still page, which allocates
// nothing.
#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

#include "platform/Engine.h"
#include "platform/io/Files.h"
#include "platform/widget/LayoutLoader.h"
#include "platform/widget/ListView.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

using namespace nx;

namespace {
// Counts every call of the plain operator new in the whole program, on whichever thread, and so
// has to be atomic. The benchmarks each build a Page, whose layout comes from the text in PAGE and
// whose list fills its cells through ItemAdd. Some then scroll, some set values again or load the
// layout, and stillPage() compares the counter before and after its frames.
std::atomic<long> allocations = 0;
}

// Replaces the program's global operator new, and the array form ends up here too by default.
// Memory comes from malloc, so both forms of delete below have to give it back with free.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

constexpr float FRAME = 1 / 60.f;
// The code finds widgets by these names and uses the result unchecked, so a name has to change in
// both places. Both kinds of chat row call their text `lab`, which lets one handler fill either.
constexpr const char* PAGE = R"(<UI><Picturebox size='fill' image='kit/page'/>
  <ListView name='list' size='fill' padding='10' gap='8'>
    <InfoRow name='cell' template='true'>
      <SmallTile state='2'><Set name='lab_glyph' text='将'/><Set name='lab_count' text='12'/></SmallTile>
      <Label name='lab_name'/><Space/><ProgressBar name='bar' width='120'/><SmallMainButton text='前往'/>
    </InfoRow>
  </ListView>
  <ListView name='chat' height='400'>
    <Row name='bubble' template='true' padding='20'><Text name='lab'/></Row>
    <Row name='date' template='true' height='40'><Note name='lab'/></Row>
  </ListView></UI>)";

struct Page {
    explicit Page(Engine::Display display) : engine({.frame = {1080, 2280}, .display = display}) {
        // Has to be set before load(), which asks for a file that only this reader supplies. The
        // reader keeps `this`, so a Page must stay where it was built.
        engine.widgets().layouts().setReader([this](std::string_view file) {
            return file == "ui/page.ui" ? std::optional<std::string>(PAGE) : engine.files().read(file);
        });
        ui = std::static_pointer_cast<UI>(engine.widgets().createChild(engine.widgets().getRootWidget(), "ui", "UI"));
        ui->load("ui/page.ui");
        ui->adapScreenSize();
        list = ui->find<ListView>("list");
        // Connected before any count is set, so that the first cells are filled as well. Row 120
        // shows the text 120 and a bar at 20.
        list->ItemAdd.connect([](Widget& cell, int index) {
            cell.find<Label>("lab_name")->setText(index);
            cell.find<ProgressBar>("bar")->setValue(index % 100);
        });
    }
    Engine engine;
    std::shared_ptr<UI> ui;
    // Belongs to the tree under `ui` and is valid only as long as that is.
    ListView* list;
};

void scrollRows(benchmark::State& state) {
    Page page(Engine::Display::NONE);
    page.list->setItemCount(static_cast<int>(state.range(0)));
    const float end = page.list->getInnerSize().height - page.list->getHeight();
    float offset = 0, step = 37;
    for (auto _ : state) {
        // Turns round before a step would leave the range. With an end at 100 the offsets go 37,
        // 74, 37, 0, 37.
        if (offset + step > end || offset + step < 0) step = -step;
        page.list->setOffset(offset += step);
    }
}
BENCHMARK(scrollRows)->Arg(40)->Arg(10000);

// Two kinds of row, of many heights; the count is set anew at the end, so that rows keep being measured.
void scrollChat(benchmark::State& state) {
    Page page(Engine::Display::NONE);
    ListView& chat = *page.ui->find<ListView>("chat");
    // Rows 0, 5, 10 and so on are dates. The text has one to four lines: row 7 is a bubble with
    // three line breaks, so four lines.
    chat.setItemKinds([](int index) { return index % 5 ? "bubble" : "date"; });
    chat.ItemAdd.connect(
        [](Widget& cell, int index) { cell.find<Label>("lab")->setText(std::string(index % 4, '\n') + "将"); });
    for (auto _ : state) {
        // No count is set before the loop, so the first one has to come from here too.
        if (chat.isAtBottom()) chat.setItemCount(static_cast<int>(state.range(0)));
        chat.setOffset(chat.getOffset() + 37);
    }
}
BENCHMARK(scrollChat)->Arg(20)->Arg(1000);

void setTheSameText(benchmark::State& state) {
    Page page(Engine::Display::NONE);
    page.list->setItemCount(20);
    auto& label = *page.list->getItem(0)->find<Label>("lab_name");
    auto& bar = *page.list->getItem(0)->find<ProgressBar>("bar");
    for (auto _ : state) {
        // The handler has already given row 0 this text and a bar at 0, so nothing here changes a
        // value.
        label.setText("0");
        label.setWidth(label.getWidth());
        label.setVisible(true);
        bar.setValue(0);
    }
}
BENCHMARK(setTheSameText);

void openPage(benchmark::State& state) {
    Page page(Engine::Display::NONE);
    for (auto _ : state) benchmark::DoNotOptimize(page.engine.widgets().loadLayout("ui/page.ui"));
}
BENCHMARK(openPage);

void stillPage(benchmark::State& state) {
    Page page(Engine::Display::OFFSCREEN);
    page.list->setItemCount(10000);
    // Lets the page come to rest, over three seconds of its own time, before the counter is read.
    // Otherwise the cost of building it would be spread over the frames: 50 allocations in 100
    // frames show as 0.5.
    for (int i = 0; i < 200; ++i) page.engine.step(FRAME);
    const long before = allocations;
    for (auto _ : state) page.engine.step(FRAME);
    state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
    state.counters["batches"] = page.engine.stats().batches;
}
BENCHMARK(stillPage)->Unit(benchmark::kMicrosecond);

}  // namespace
