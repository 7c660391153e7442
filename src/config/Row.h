// Rows of the data tables.
#pragma once
