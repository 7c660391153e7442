/*
 * Applies the table macro to the text, sound, attribute, extension and parameter rows.
 */
#include "config/rows/TextRows.h"

#include "config/TableLoader.h"

CORVANTH_TABLE(AttributeRow);
CORVANTH_TABLE(AudioRow);
CORVANTH_TABLE(ExtRow);
CORVANTH_TABLE(LanguageRow);
CORVANTH_TABLE(SystemParamRow);
