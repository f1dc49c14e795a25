#pragma once

namespace Platform {

// Returns whether Behaviour::OnPause is called when the player's window is minimised. Wayland doesn't report that.
bool ReportsMinimizing();

}  // namespace Platform
