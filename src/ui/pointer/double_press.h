// For buttons that pay at each press: a fast server's answer puts the next purchase, at its own price, under the second
// click of a double click.
#pragma once

// Call it once a press. True for half a second after a press that counted, of any of these buttons.
bool IsDoublePress();
