from pieces.cursors import *

svg = cursor(glow(64, 64, 50, .9),
             line("M68 68L116 116", DARK, 17),
             line("M68 68L116 116", "#8a5a3c", 9),
             line("M104 104L116 116", BRASS, 10),
             spark(64, 64, 35, DARK),
             spark(64, 64, 29, "#fff3cf"),
             spark(102, 48, 15, DARK),
             spark(102, 48, 12),
             spark(42, 100, 13, DARK),
             spark(42, 100, 10),
             spark(30, 30, 12, DARK),
             spark(30, 30, 9))
