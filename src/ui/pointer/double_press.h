// For buttons that pay at each press: a fast server's answer puts the next purchase, at its own price, under the second
// click of a double click.
#pragma once

// Call it once a press. True when the last such press, of any of these buttons, was less than half a second ago.
bool IsDoublePress();
