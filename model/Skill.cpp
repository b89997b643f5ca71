/*
 * Reads one skill from its table row and builds its text keys and icon name from the id, which
 * must therefore be initialized first.
 */
#include "model/Skill.h"

#include "foundation/Global.h"
#include "platform/engine/Value.h"

// In the text keys a shorter id is padded with spaces to four places.
Skill::Skill(const engine::Value& row)
    : id(row["ID"].toInt()), type(_AdjutantType(row["Type"].toInt())),
      name(BWLocalizedString(StringWithFormat("ADJUTANTSKILL_NAME%4u", id))),
      description(BWLocalizedString(StringWithFormat("ADJUTANTSKILL_DESCRIPTION%4u", id))),
      attribute(BWLocalizedString(StringWithFormat("SKILL_ATTRIBUTE%4u", id))),
      icon(StringWithFormat("skill-icon-%u.png", id)), power(row["Power"].toFloat()),
      factor(row["Factor"].toFloat()), coolTimes(row["CoolTimes"].toInt()), score(row["Score"].toInt()) {}
