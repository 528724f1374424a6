from pieces.charts import *

svg = picture(24, 24, place(11, 20, ship("#7a3d42"), size=.46, flip=True))
