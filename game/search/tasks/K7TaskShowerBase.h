#pragma once
#include <deque>
#include <functional>

#include "game/frame/buttons/Sparks.h"
#include "game/frame/panels/TabbedPanel.h"
#include "game/search/tasks/ISpyTaskShower.h"

namespace ispy {
class Interface;
}

// The panel of things to find: a task in each cell, which rolls over to the next when it is done. Derived classes say
// what a task looks like.
class K7TaskShowerBase : public TabbedPanel, public ispy::ISpyTaskShower {
public:
    // `cellsName` is the child of "Tasks" that lays out this kind of list.
    K7TaskShowerBase(ispy::Interface& play, const XmlNode& element, const char* cellsName);

    void StartTasks();
    void ClearCells();
    int CellCount() const { return int(cells.size()); }
    ispy::TaskData* TaskInCell(int index) const { return cells[size_t(index)].task; }
    Rect GetCellRect(int index) const { return cells[size_t(index)].rect; }
    bool HasTasksOnPage() const;  // a task whose last objects lie on other pages does not count

    FloatPoint GetFoundTarget(const std::string& task, const ispy::Object& object) override;
    bool OnObjectFound(const std::string& name, ispy::Object* object) override;
    std::function<void()> onCounted;
    std::function<void(Point)> onCellDone;  // with its place on the screen

    // Hints. In hint mode the next click on a cell says what the hint is for.
    virtual ispy::Object* PickHintTarget(int cell) const;
    std::vector<ispy::Object*> GetHintTargets() const;  // of the cells that have one
    void EnterHintMode(std::function<void(ispy::Object*)> whenPicked) { hintHandler = std::move(whenPicked); }
    void LeaveHintMode() override { hintHandler = nullptr; }
    bool IsInHintMode() const { return bool(hintHandler); }

    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseMove(int x, int y) override { hoveredCell = FindCell(x, y); }
    void MouseLeave() override { hoveredCell = cNoCell; }
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;

protected:
    // What a cell shows of its task; it outlives the task while it rolls away.
    struct Face {
        std::string text{};
        Color color{};
        Lumo::Ref<Lumo::Image> picture{};
        bool operator==(const Face&) const = default;
    };
    virtual bool AnnouncesParts() const { return true; }  // each thing found for a task, not only the last
    virtual Face GetFace(const ispy::TaskData& task) const = 0;
    void PlaceFaces(int height);  // from "ay" on; otherwise they fill their cells
    virtual void DrawFace(Lumo::Graphics& graphics, const Face& face, const Rect& area) const = 0;

    bool IsTaskAvailable(const ispy::TaskData& task) override;
    bool IsShownInCell(const ispy::TaskData& task) const override;
    void OnTaskState(bool completed, ispy::TaskData& task) override;
    void ChangeTask(ispy::TaskData* before, ispy::TaskData* now) override;

    ispy::Interface& play;

private:
    static constexpr int cNoCell = -1;
    struct ChangeFrame {
        Lumo::Ref<Lumo::Image> image;
        int newHeight, oldHeight;
    };
    struct CellChange {
        Lumo::Ref<Lumo::Image> newImage, oldImage;
        float time = 0;
    };
    struct Cell {
        Rect rect, faceRect;
        Point changePlace;
        ispy::TaskData* task = nullptr;
        Face face;
        std::deque<CellChange> changes;  // one after another
        Sparks sparks;
    };

    void LoadCells(const XmlNode& element);
    std::vector<ispy::Object*> GetObjectsOnPage(const ispy::TaskData& task) const;  // all, in a scene without pages
    bool IsOnPage(const ispy::TaskData& task) const { return task.objects.empty() || !GetObjectsOnPage(task).empty(); }
    int FindCell(int x, int y) const;                      // one with a task
    bool IsHalfCounted(const ispy::TaskData& task) const;  // the other half of a pair is still on its way
    void SetFace(Cell& cell, const Face& face);
    Lumo::Ref<Lumo::Image> RenderFace(const Cell& cell) const;
    void DrawContent(Lumo::Graphics& tinted) override;
    void DrawChange(Lumo::Graphics& tinted, const Cell& cell) const;

    std::deque<Cell> cells;
    std::vector<ChangeFrame> changeFrames;
    float changeFps = 10;
    Lumo::Ref<Lumo::Image> hoverImage;
    int hoveredCell = cNoCell;
    std::function<void(ispy::Object*)> hintHandler;
};
