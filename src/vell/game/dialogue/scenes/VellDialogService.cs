using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.WorldMap;

namespace Vell.Game.Dialogue;

/// <summary>Plays dialogues. Every feature that needs one passes the key of its first line.</summary>
public sealed class VellDialogService
{
    /// <summary>The ID of the second dialogue box, which is for characters that hum instead of speaking.</summary>
    internal const string MasterRumpus = "masterRumpus";
    internal const string None = "none";
    const string TrundleRumpus = "trundleRumpus", MainCharacter = "main_character", Vell = "vell";
    const string Category = nameof(LocalizedTextCategory.dialogue);

    [Inject] readonly DialogQueue queue = null!;
    [Inject(MasterRumpus)] readonly Lazy<DialogQueue> masterRumpusQueue = null!;
    [Inject] readonly LocalizedDialogGenerator generator = null!;
    [Inject] readonly LocalizationService localizationService = null!;
    [InjectOptional] readonly IEncounterInstance? encounterInstance;
    [InjectOptional] readonly IReadableInventory? inventory;

    /// <param name="allowEnvironmentBg">If false, no place is shown behind the speakers.</param>
    public IPendingDialog StartDialog(string? dialogStartKey, bool allowEnvironmentBg)
    {
        var lines = generator.Generate(dialogStartKey, queue);
        foreach (var line in lines)
        {
            line.ExtraBindings.SetBinding(allowEnvironmentBg
                ? new EnvironmentBackgroundId(AttributeOrAuto(line, "environment_id"), AttributeOrAuto(line, "stadium_id"))
                : new EnvironmentBackgroundId(None, None));
            if (line.PortraitId is { } portrait) SetSpeaker(line, portrait.CharacterId, portrait.OrientedRight);
        }
        return lines.Enqueue();
    }

    void SetSpeaker(LocalizedDialogLine line, string speaker, string? position)
    {
        if (speaker == MainCharacter)
        {
            if (FindMainCharacter(position) is not { } leader)
            {
                line.PortraitId = null;
                return;
            }
            speaker = leader;
        }
        if (position == CharacterPortraitId.Auto) position = SideOf(speaker) ?? position;
        else if (speaker == TrundleRumpus) line.InQueue = masterRumpusQueue.Value;
        line.PortraitId = new(speaker, position);
    }

    /// <summary>
    /// Returns the hero who speaks as the main character, or null if there is none. Outside of battles, this is always the player's hero. If the
    /// same hero leads both sides, Vell speaks instead, so that nobody answers themselves.
    /// </summary>
    string? FindMainCharacter(string? position)
    {
        if (encounterInstance == null) return inventory?.GetEquippedCharacters() is [var hero, ..] ? hero.Representation.CharacterBase.BaseID : null;
        var (left, right) = (LeaderOf(encounterInstance.LeftTeam), LeaderOf(encounterInstance.RightTeam));
        return left != null && left == right ? Vell : position == CharacterPortraitId.Right ? right : left;
    }

    static string? LeaderOf(EncounterTeam? team) => team is { Characters: [var leader, ..] } ? IdOf(leader) : null;

    string? SideOf(string speaker)
    {
        if (encounterInstance == null) return null;
        if (encounterInstance.LeftTeam.Characters.Exists(character => IdOf(character) == speaker)) return CharacterPortraitId.Left;
        return encounterInstance.RightTeam.Characters.Exists(character => IdOf(character) == speaker) ? CharacterPortraitId.Right : null;
    }

    static string IdOf(CombatCharacterInstanceRecipe character) => character.CharacterRecipe.Representation.CharacterBase.BaseID;

    string AttributeOrAuto(LocalizedDialogLine line, string attribute) =>
        localizationService.Parser.TryGetAttributeForKey(out string? value, attribute, line.LocalizationId, Category) && value.Length > 0
            ? value : CharacterPortraitId.Auto;
}
