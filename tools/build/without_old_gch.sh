#!/bin/sh
# Runs a compiler command, without the precompiled header that it is to replace. ccache would take that for all that the
# new one is made of, and answer with what another work tree once made after it.
for argument; do
    case $argument in *.gch) rm -f "$argument" ;; esac
done
exec "$@"
