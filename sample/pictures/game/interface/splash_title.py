from pieces.letters import *

svg = picture(400, 80, title(200, 42, 47))
