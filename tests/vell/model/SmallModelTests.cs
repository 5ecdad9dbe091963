namespace Vell.Tests.Model;

/// <summary>Tests item types, slots, the colour table and authored teams.</summary>
public class SmallModelTests
{
    [Theory]
    [InlineData("XpBoosterType_Medium", true)]
    [InlineData("xpboostertype_medium", false)]
    [InlineData("", false)]
    public void Item_types_are_found_by_their_exact_id(string id, bool isFound)
    {
        // The function selects which part of the found item type is returned.
        Assert.Equal(isFound, ItemTypeUtility.SelectForItemTypeId(id, out var type, info => info.TypeSelection));
        Assert.Equal(isFound ? XpBoosterType.Medium : default, type);
    }

    [Fact]
    public void Setting_a_slot_raises_its_event_even_if_nothing_changes()
    {
        var slot = new Slot(index: 0, isEditable: true);
        int changes = 0;
        slot.SlotChanged += () => changes++;
        slot.Set("");
        slot.Set("");
        Assert.Equal(2, changes);
    }

    [Fact]
    public void Stamina_colours_repeat_beyond_their_table_and_types_of_attack_without_a_colour_are_white()
    {
        var colours = new ColourTableScriptable { staminaRestoreColourTable = [Color.Black, Color.Clear, Color.White] };
        // "Heal" stands for a gain, here of stamina. An amount of 7 has the colour of 1: 7 - 2 x 3.
        Assert.Equal(Color.Clear, colours.GetStaminaChangeColour(7, HealthEffectType.Heal));
        Assert.Equal(Color.White, colours.GetDamageColour(TorkSequenceType.TorkAttack, HealthEffectType.Damage));
    }

    [Fact]
    public void Changing_a_copied_team_does_not_change_the_authored_one()
    {
        var template = new CombatCharacterInstanceTemplateScriptable();
        template.fullCharacterTemplate.alienLoadout.Add(new(new(), starTier: 1, level: 1, archetypeId: 2));
        var copy = new CombatCharacterInstanceTemplate(template);
        Assert.Equal("2", copy.AlienLoadoutTemplates[0].ArchetypeId);
        copy.AlienLoadoutTemplates.Clear();
        Assert.Single(template.AlienLoadoutTemplates);
    }
}
