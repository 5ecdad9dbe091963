namespace Vell.Tests.Model;

public class SmallModelTests
{
    [Theory]
    [InlineData("XpBoosterType_Medium", true)]
    [InlineData("xpboostertype_medium", false)]
    [InlineData("", false)]
    public void Item_types_are_found_by_their_exact_id(string id, bool isFound)
    {
        Assert.Equal(isFound, ItemTypeUtility.SelectForItemTypeId(id, out var type, info => info.TypeSelection));
        Assert.Equal(isFound ? XpBoosterType.Medium : default, type);
    }

    [Fact]
    public void Setting_a_slot_always_tells()
    {
        var slot = new Slot(0, isEditable: true);
        int changes = 0;
        slot.SlotChanged += () => changes++;
        slot.Set("");
        slot.Set("");
        Assert.Equal(2, changes);
    }

    [Fact]
    public void Colours_repeat_with_the_amount_and_are_white_for_unknown_attacks()
    {
        var colours = new ColourTableScriptable { staminaRestoreColourTable = [Color.Black, Color.Clear, Color.White] };
        Assert.Equal(Color.Clear, colours.GetStaminaChangeColour(7, HealthEffectType.Heal));
        Assert.Equal(Color.White, colours.GetDamageColour(TorkSequenceType.TorkAttack, HealthEffectType.Damage));
    }

    [Fact]
    public void A_team_of_its_own_leaves_the_authored_one_alone()
    {
        var authored = new CombatCharacterInstanceTemplateScriptable();
        authored.fullCharacterTemplate.alienLoadout.Add(new(new(), 1, 1, archetypeId: 2));
        var own = new CombatCharacterInstanceTemplate(authored);
        Assert.Equal("2", own.AlienLoadoutTemplates[0].ArchetypeId);
        own.AlienLoadoutTemplates.Clear();
        Assert.Single(authored.AlienLoadoutTemplates);
    }
}
