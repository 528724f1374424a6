#pragma once
#include <string>

#include "framework/app/xml/XmlElement.h"

// A small reader for XML-like texts, one element a call. Bytes pass as they are, so UTF-8 comes through whole.
class XmlReader {
public:
    bool Open(const std::string& path);  // from the pack or the disk; starts afresh
    void SetAllowComments(bool allow) { allowComments = allow; }

    bool NextElement(XmlElement& element);  // false at the end and on an error
    bool HasFailed() const { return hasFailed; }
    const std::string& GetErrorText() const { return errorText; }
    int GetCurrentLineNum() const { return lineNum; }
    const std::string& GetFileName() const { return fileName; }

    // Whether the name is new.
    bool AddAttribute(XmlElement& element, const std::string& name, const std::string& value);
    bool Fail(const std::string& text);  // returns false

private:
    enum class Step { GoOn, Done, Failed };
    struct Tag {  // what is known of the element being read
        bool inQuotes = false, quoteClosed = false, hadSpace = false, inAttributes = false, afterEquals = false;
        std::string name, value;  // of the attribute being read
    };

    int NextChar();
    Step TakeChar(XmlElement& element, char c);
    void TakeOrdinaryChar(XmlElement& element, char c);
    void TakeTagChar(XmlElement& element, char c);
    Step TakeUntil(const std::string& end, std::string& text, char c);
    Step FinishTag(XmlElement& element);
    Step FinishStartTag(XmlElement& element);
    Step FinishEndTag(XmlElement& element);
    void FlushAttribute(XmlElement& element);

    std::string fileName, errorText, section;
    std::string source, putBack;  // put-back characters are read first, the last one before all others
    size_t position = 0;
    int lineNum = 1;
    bool hasFailed = false;
    bool allowComments = false;
    Tag tag;
};
