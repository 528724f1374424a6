from pieces.cursors import *

svg = cursor(pointing())
