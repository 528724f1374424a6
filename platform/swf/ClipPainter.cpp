#include "platform/swf/ClipPainter.h"

namespace swf {
namespace {

// The allowance counts pixels of a stage of this size; other work is converted into pixels.
constexpr float cStageSide = 1000;
constexpr int64_t cMostPixels = 400'000'000, cPointCost = 100, cRowCost = 50;
constexpr int64_t cMostMorphPoints = 1'000'000;
constexpr char cTooMuch[] = "the film shows too much in one frame";

}

void ClipPainter::Paint(const Clip& clip) {
    if (morphPoints > cMostMorphPoints) {
        morphs.clear();
        morphPoints = 0;
    }
    allowance = {cMostPixels, cTooMuch};
    Paint(clip, {}, {});
}

void ClipPainter::Paint(const Clip& clip, const Matrix& outerMatrix, const ColorTransform& outerColors) {
    for (const auto& [depth, child] : clip.GetChildren()) {
        const Matrix matrix = outerMatrix * child.matrix;
        const ColorTransform colors = outerColors * child.colors;
        if (child.masks || colors.Apply(cWhite)[Alpha] <= 0) continue;
        handler.SetColorTransform(colors);
        if (child.clip) Paint(*child.clip, matrix, colors);
        else if (const Mesh* mesh = std::get_if<Mesh>(child.character)) Paint(*mesh, matrix);
        else if (const Morph* morph = std::get_if<Morph>(child.character)) Paint(MeshOf(*morph, child.ratio), matrix);
        else if (const Text* text = std::get_if<Text>(child.character)) Paint(*text, matrix);
    }
}

void ClipPainter::Paint(const Mesh& mesh, const Matrix& matrix) {
    handler.SetMatrix(matrix);
    for (const Patch& patch : mesh) {
        if (patch.bitmap) handler.SetBitmapFill(*patch.bitmap, patch.shapeToBitmap, patch.smooth);
        else handler.SetColorFill(patch.color);
        for (const Strip& strip : patch.strips)
            if (PayFor(strip, matrix)) handler.DrawTriangleStrip(strip);
    }
}

void ClipPainter::Paint(const Text& text, const Matrix& matrix) {
    for (const Letter& letter : text) {
        const Matrix place = matrix * letter.matrix;
        if (!PayFor(*letter.triangles, place)) continue;
        handler.SetMatrix(place);
        handler.SetColorFill(letter.color);
        handler.DrawTriangleList(*letter.triangles);
    }
}

const Mesh& ClipPainter::MeshOf(const Morph& morph, int ratio) {
    const std::pair key(&morph, ratio);
    if (const auto known = morphs.find(key); known != morphs.end()) return known->second;
    Allowance points(cMostMorphPoints, cTooMuch);
    points.Spend(int64_t(morph.start.fills.size() + 1) * 8);
    Mesh mesh = Tessellate(morph.At(float(ratio) / 65535), handler, points);
    morphPoints += points.Spent();
    allowance.Spend(points.Spent() * cPointCost);
    return morphs[key] = std::move(mesh);
}

bool ClipPainter::PayFor(std::span<const Point> triangles, const Matrix& matrix) {
    const int64_t count = int64_t(triangles.size());
    allowance.Spend((count + 1) * cPointCost);
    Bounds reach = Bounds::Nowhere();
    for (Point point : triangles) reach.Include(matrix.Apply(point));
    reach = reach.Within(stage);
    if (reach.IsEmpty()) return false;
    const int64_t rows = int64_t(reach.Height() / stage.Height() * cStageSide);
    allowance.Spend(rows * (int64_t(reach.Width() / stage.Width() * cStageSide) + cRowCost + count));
    return true;
}

}
