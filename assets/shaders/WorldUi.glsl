// A canvas in the world: what stands in front of it hides it. Otherwise it is drawn like any other.
#pragma keywords _GLYPHS _PICTURES
#pragma queue 3000
#pragma pass blend=premultiplied cull=off depthWrite=off
#pragma include Ui
