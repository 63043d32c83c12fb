#pragma once

// Refuses connections. A port that was free a moment ago may belong to another test's server by now.
constexpr int kClosedPort = 1;
