#include "framework/app/xml/XmlReader.h"

#include <cstring>

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/Pak.h"

static bool IsSpace(char c) { return c && std::strchr(" \t\n\v\f\r", c); }

static bool CutEnd(std::string& text, const std::string& end) {
    if (!text.ends_with(end)) return false;
    text.resize(text.size() - end.size());
    return true;
}

bool XmlReader::Open(const std::string& path) {
    bool allow = allowComments;
    *this = XmlReader();
    allowComments = allow;
    fileName = path;
    if (!PakReadAll(path, source)) return Fail("Unable to Open File");
    position = source.starts_with("\xEF\xBB\xBF") ? 3 : 0;
    return true;
}

int XmlReader::NextChar() {
    if (!putBack.empty()) {
        char c = putBack.back();
        putBack.pop_back();
        return uint8_t(c);
    }
    if (position >= source.size()) return -1;
    lineNum += source[position] == '\n';
    return uint8_t(source[position++]);
}

bool XmlReader::NextElement(XmlElement& element) {
    do {
        element = XmlElement();
        element.section = section;
        tag = Tag();
        Step step = Step::GoOn;
        while (step == Step::GoOn) {
            int c = NextChar();
            if (c < 0) return element.type == XmlElement::None ? false : Fail("Unexpected End of File");
            step = TakeChar(element, char(c));
        }
        if (step == Step::Failed) return false;
        FlushAttribute(element);
        element.value = XmlDecode(element.value);
    } while (element.type == XmlElement::Comment && !allowComments);
    return true;
}

XmlReader::Step XmlReader::TakeUntil(const std::string& end, std::string& text, char c) {
    text += c;
    return c == '>' && CutEnd(text, end) ? Step::Done : Step::GoOn;
}

XmlReader::Step XmlReader::TakeChar(XmlElement& element, char c) {
    bool inTag = element.type == XmlElement::Start || element.type == XmlElement::End;
    if (element.type == XmlElement::Comment) return TakeUntil("-->", element.instruction, c);
    if (element.type == XmlElement::Instruction) {
        return TakeUntil("?>", element.instruction.empty() && !IsSpace(c) ? element.value : element.instruction, c);
    }
    if (c == '"') {
        tag.inQuotes = !tag.inQuotes;
        if (!tag.inQuotes) tag.quoteClosed = true;
        if (inTag) return Step::GoOn;
    } else if (!tag.inQuotes) {
        if (c == '<') {
            if (element.type == XmlElement::Text) {
                putBack += c;
                return Step::Done;
            }
            if (inTag) return Fail("Unexpected '<'"), Step::Failed;
            element.type = XmlElement::Start;
            return Step::GoOn;
        }
        if (c == '>') return FinishTag(element);
        if (element.type == XmlElement::Start && element.value.empty() && (c == '/' || c == '?')) {
            element.type = c == '/' ? XmlElement::End : XmlElement::Instruction;
            return Step::GoOn;
        }
        if (IsSpace(c)) {
            if (!element.value.empty()) tag.hadSpace = true;
            if (element.type == XmlElement::Start && element.value == "!--") element.type = XmlElement::Comment;
            return Step::GoOn;
        }
        if (uint8_t(c) <= 32) return Fail("Illegal Character"), Step::Failed;
    }
    TakeOrdinaryChar(element, c);
    return Step::GoOn;
}

void XmlReader::TakeOrdinaryChar(XmlElement& element, char c) {
    if (element.type == XmlElement::None) element.type = XmlElement::Text;
    if (element.type == XmlElement::Start) return TakeTagChar(element, c);
    if (tag.hadSpace) element.value += ' ';
    tag.hadSpace = false;
    element.value += c;
}

void XmlReader::TakeTagChar(XmlElement& element, char c) {
    if (tag.hadSpace) {
        bool complete = tag.afterEquals ? !tag.value.empty() || tag.quoteClosed : c != '=';
        if (!tag.inAttributes || complete) {
            FlushAttribute(element);
            tag.afterEquals = false;
        }
        tag.inAttributes = true;
        tag.hadSpace = false;
    }
    if (!tag.inAttributes) {
        element.value += c;
    } else if (c == '=') {
        tag.afterEquals = true;
        tag.quoteClosed = false;
    } else {
        (tag.afterEquals ? tag.value : tag.name) += c;
    }
}

void XmlReader::FlushAttribute(XmlElement& element) {
    if (!tag.name.empty()) AddAttribute(element, XmlDecode(tag.name), XmlDecode(tag.value));
    tag.name.clear();
    tag.value.clear();
}

bool XmlReader::AddAttribute(XmlElement& element, const std::string& name, const std::string& value) {
    bool isNew = element.attributes.insert_or_assign(name, value).second;
    if (name != "/") element.attributeOrder.push_back(name);
    return isNew;
}

XmlReader::Step XmlReader::FinishTag(XmlElement& element) {
    if (element.type == XmlElement::Start) return FinishStartTag(element);
    if (element.type == XmlElement::End) return FinishEndTag(element);
    return Fail("Unexpected '>'"), Step::Failed;
}

XmlReader::Step XmlReader::FinishStartTag(XmlElement& element) {
    bool closed = tag.name == "/";
    if (!closed && !tag.name.empty()) {
        closed = CutEnd(tag.value, "/");
        FlushAttribute(element);
    } else if (!closed) {
        closed = CutEnd(element.value, "/");
    }
    if (closed) {  // the next call finds the end tag
        std::string end = "</" + element.value + ">";
        putBack.append(end.rbegin(), end.rend());
    }
    section += (section.empty() ? "" : "/") + element.value;
    return Step::Done;
}

XmlReader::Step XmlReader::FinishEndTag(XmlElement& element) {
    size_t last = section.rfind('/');
    std::string open = section.substr(last + 1);
    if (section.empty()) return Fail("Unexpected End"), Step::Failed;
    if (open != element.value) {
        return Fail("End '" + element.value + "' Doesn't Match Start '" + open + "'"), Step::Failed;
    }
    section.resize(last == std::string::npos ? 0 : last);
    return Step::Done;
}

bool XmlReader::Fail(const std::string& text) {
    hasFailed = true;
    errorText = text;
    return false;
}
