#include "framework/app/basics/Buffer.h"

#include <cstring>

#include <gmock/gmock.h>

#include "framework/app/basics/Base64.h"
#include "framework/app/basics/Ratio.h"

using Lumo::Buffer;

TEST(Buffer, BitsComeBackInOrder) {
    Buffer buffer;
    EXPECT_EQ(buffer.WriteNumBits(5, 3), 3);
    EXPECT_EQ(buffer.WriteNumBits(0xFF, 8), 11);
    EXPECT_EQ(buffer.GetDataLen(), 2);
    EXPECT_EQ(buffer.GetDataPtr()[0], 0xFD);
    EXPECT_EQ(buffer.GetDataPtr()[1], 0x07);

    buffer.WriteByte(0x81);
    buffer.WriteBoolean(true);
    buffer.WriteShort(-2);
    buffer.WriteLong(INT32_MIN + 5);
    buffer.WriteString("text");
    buffer.WriteString("");
    buffer.WriteNumBits(-1, 6);
    buffer.WriteNumBits(31, 6);
    EXPECT_EQ(buffer.ReadNumBits(3, false), 5);
    EXPECT_EQ(buffer.ReadByte(), 0xFF);
    EXPECT_EQ(buffer.ReadByte(), 0x81);
    EXPECT_TRUE(buffer.ReadBoolean());
    EXPECT_EQ(buffer.ReadShort(), -2);
    EXPECT_EQ(buffer.ReadLong(), INT32_MIN + 5);
    EXPECT_EQ(buffer.ReadString(), "text");
    EXPECT_EQ(buffer.ReadString(), "");
    EXPECT_EQ(buffer.ReadNumBits(6, true), -1);
    EXPECT_EQ(buffer.ReadNumBits(6, true), 31);
    EXPECT_TRUE(buffer.AtEnd());
    EXPECT_EQ(buffer.ReadNumBits(5, true) + buffer.ReadByte(), 0);
}

TEST(Buffer, LengthsBeyondTheDataAreCut) {
    Buffer buffer;
    buffer.WriteString(std::string(40000, 'x'));
    EXPECT_EQ(buffer.ReadString().size(), 32767u);
    const uint8_t damaged[] = {0xFF, 0x7F, 'a', 'b'};
    buffer.Clear();
    buffer.SetData(damaged, 4);
    EXPECT_EQ(buffer.ReadString(), "ab");
    buffer.SeekFront();
    uint8_t bytes[6] = {9, 9, 9, 9, 9, 9};
    buffer.ReadBytes(bytes, 6);
    EXPECT_THAT(bytes, testing::ElementsAre(0xFF, 0x7F, 'a', 'b', 0, 0));
}

TEST(Buffer, Base64) {
    const char* cases[][2] = {{"", ""},        {"f", "Zg=="},        {"fo", "Zm8="},
                              {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xFB\xFF", "+/8="}};
    for (auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64Encode(bytes, std::strlen(bytes)), text);
        EXPECT_EQ(Base64Decode(text), bytes);
    }
    EXPECT_EQ(Base64Decode("Zm9v Zm9v"), "foo");
    EXPECT_EQ(Base64Decode("Zm9vZ"), "foo");
}

TEST(Buffer, RatioInLowestTerms) {
    const int cases[][4] = {{1024, 768, 4, 3}, {7, 0, 1, 0}, {0, 5, 0, 1}, {0, 0, 0, 0}};
    for (auto& [num, den, reducedNum, reducedDen] : cases) {
        Ratio ratio(num, den);
        EXPECT_TRUE(ratio.num == reducedNum && ratio.den == reducedDen) << num << ":" << den;
    }
}
