// The global events.
#pragma once
