// A canvas in the 3D world. Works like Ui, but objects in front of the canvas hide it.
#pragma keywords _GLYPHS _PICTURES
#pragma queue 3000
#pragma pass blend=premultiplied cull=off depthWrite=off
#pragma include Ui
