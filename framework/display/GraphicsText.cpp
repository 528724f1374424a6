// Coloured and wrapped text.
#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "framework/display/Font.h"
#include "framework/display/Graphics.h"

namespace Lumo {

namespace {
constexpr size_t cTagLength = 8;  // "^RRGGBB^"

size_t EndOf(const std::wstring& text, size_t from, int length) {
    return length < 0 ? text.size() : std::min(text.size(), from + length);
}

int HexDigit(wchar_t digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
    if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
    return 0;
}

Color TagColor(const std::wstring& text, size_t tag, const Color& restored) {
    if (text.compare(tag + 1, 6, L"oldclr") == 0) return restored;
    if (text[tag + 1] == 'o') return Color::Black;
    uint32_t rgb = 0;
    for (size_t i = tag + 1; i < tag + 7; ++i) rgb = rgb << 4 | HexDigit(text[i]);
    return Color(rgb, 255);
}
}

void Graphics::DrawString(const std::wstring& text, int x, int y) {
    if (mFont) mFont->DrawString(*this, x, y, text, mColor, mClip);
}
void Graphics::DrawString(const std::string& text, int x, int y) {
    if (mFont) mFont->DrawString(*this, x, y, text, mColor, mClip);
}

int Graphics::StringWidth(const std::wstring& text) { return mFont ? mFont->StringWidth(text) : 0; }
int Graphics::StringWidth(const std::string& text) { return StringWidth(Utf8ToWide(text)); }

// Writes the runs between the colour tags and leaves the last tag's colour set.
int Graphics::WriteRuns(const std::wstring& text, int x, int y, size_t from, size_t to, const Color& restored,
                        bool draw) {
    std::wstring run;
    int width = 0;
    const auto finishRun = [&] {
        if (draw) DrawString(run, x + width, y);
        width += StringWidth(run);
        run.clear();
    };
    for (size_t i = from; i < to; ++i) {
        if (text[i] != '^' || !mColorTags) {
            run += text[i];
        } else if (i + 1 < to && text[i + 1] == '^') {
            run += text[i++];
        } else {
            if (i + cTagLength > to) break;
            finishRun();
            const Color color = TagColor(text, i, restored);
            SetColor(Color(color.red, color.green, color.blue, GetColor().alpha));
            i += cTagLength - 1;
        }
    }
    finishRun();
    return width;
}

int Graphics::WriteString(const std::wstring& text, int x, int y, int width, int justification, bool draw, int start,
                          int length, int restoreColor) {
    if (!mFont) return 0;
    const Color before = GetColor();
    const Color restored = restoreColor == -1 ? before : Color(uint32_t(restoreColor), 255);
    const size_t from = std::min(text.size(), size_t(std::max(start, 0))), to = EndOf(text, from, length);
    const auto measure = [&] {
        const int measured = WriteRuns(text, 0, 0, from, to, restored, false);
        SetColor(before);
        return measured;
    };
    if (!draw) return measure();
    if (justification == 0) x += (width - measure()) / 2;
    if (justification == 1) x += width - measure();
    return WriteRuns(text, x, y, from, to, restored, true);
}

int Graphics::WriteString(const std::string& text, int x, int y, int width, int justification, bool draw, int start,
                          int length, int restoreColor) {
    return WriteString(Utf8ToWide(text), x, y, width, justification, draw, start, length, restoreColor);
}

// One line of wrapped text.
struct Graphics::Line {
    size_t end;    // of the text to write
    size_t next;   // where the next line starts
    int width;     // including the indent
    bool atSpace;  // ends at a space or newline, not within a word or at the end of the text
};

Graphics::Line Graphics::FindLine(const std::wstring& text, size_t from, size_t to, int indent, int maxWidth) const {
    int width = indent, widthAtSpace = 0;
    size_t space = std::wstring::npos;
    wchar_t previous = 0;  // 0 until the line has a character
    for (size_t i = from; i < to;) {
        const wchar_t character = text[i];
        size_t next = i + 1;
        if (character == '^' && mColorTags) {
            if (next == to || text[next] != '^') {
                i = std::min(i + cTagLength, to);
                continue;
            }
            ++next;
        }
        if (character == '\n') return {i, next, width, true};
        if (character == ' ') {
            space = i;
            widthAtSpace = width;
        }
        const int wider = width + mFont->CharWidthKern(character, previous);
        if (wider > maxWidth) {
            if (space != std::wstring::npos) {
                const size_t rest = std::min(to, text.find_first_not_of(L' ', space));
                const bool endsLine = rest < to && text[rest] == '\n';
                return {space, rest + endsLine, widthAtSpace, true};
            }
            if (previous == 0) return {next, next, wider, false};
            return {i, i, width, false};
        }
        width = wider;
        previous = character;
        i = next;
    }
    return {to, to, width, false};
}

int Graphics::WriteWordWrapped(const Rect& rect, const std::wstring& text, int lineSpacing, int justification,
                               int* maxWidth, int length, int* lastWidth) {
    if (!mFont) return 0;
    const Color before = GetColor();
    const size_t to = EndOf(text, 0, length);
    const int spacing = lineSpacing == -1 ? mFont->GetLineSpacing() : lineSpacing;
    int y = mFont->GetAscent() - mFont->GetAscentPadding();
    int indent = lastWidth ? *lastWidth : 0, widest = 0, width = indent;

    for (size_t from = 0; from < to; y += spacing) {
        const Line line = FindLine(text, from, to, indent, rect.width);
        const int row = int(mOffsetY + rect.y + y);
        const bool visible = !line.atSpace || (row >= mClip.y && row < mClip.y + mClip.height + spacing);
        // An unseen line still changes the colour of those after it.
        if (visible)
            WriteString(text, rect.x + indent, rect.y + y, rect.width, justification, true, int(from),
                        int(line.end - from), int(before.ToInt() & 0xFFFFFF));
        else WriteRuns(text, 0, 0, from, line.end, before, false);
        width = line.width;
        widest = std::max(widest, width);
        from = line.next;
        indent = 0;
    }
    // A newline at the very end adds an empty line.
    if (to > 0 && text[to - 1] == '\n') {
        y += spacing;
        width = 0;
    }
    SetColor(before);
    if (maxWidth) *maxWidth = widest;
    if (lastWidth) *lastWidth = width;
    return y + mFont->GetDescent() - spacing;
}

int Graphics::WriteWordWrapped(const Rect& rect, const std::string& text, int lineSpacing, int justification,
                               int* maxWidth, int length, int* lastWidth) {
    return WriteWordWrapped(rect, Utf8ToWide(text), lineSpacing, justification, maxWidth, length, lastWidth);
}

int Graphics::GetWordWrappedHeight(int width, const std::wstring& text, int lineSpacing, int* maxWidth) {
    Graphics measuring;
    measuring.SetFont(mFont);
    measuring.mColorTags = mColorTags;
    return measuring.WriteWordWrapped(Rect(0, 0, width, 0), text, lineSpacing, -1, maxWidth);
}

int Graphics::GetWordWrappedHeight(int width, const std::string& text, int lineSpacing, int* maxWidth) {
    return GetWordWrappedHeight(width, Utf8ToWide(text), lineSpacing, maxWidth);
}

}
