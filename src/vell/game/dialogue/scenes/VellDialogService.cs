using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.WorldMap;

namespace Vell.Game.Dialogue;

/// <summary>Plays dialogues. Every feature that needs one passes the key of its first line.</summary>
public sealed class VellDialogService
{
    /// <summary>The ID of the second dialogue box, which is for characters that hum instead of speaking.</summary>
    internal const string MasterRumpus = "masterRumpus";

    /// <summary>The environment ID of lines without a place behind the speakers.</summary>
    internal const string None = "none";

    /// <summary>IDs of speakers. The main character stands for a hero of the player or the opponent.</summary>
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
                ? new EnvironmentBackgroundId(GetAttributeOrAuto(line, "environment_id"), GetAttributeOrAuto(line, "stadium_id"))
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
        // Trundle Rumpus hums in the second box, but only in lines that say on which side he is.
        if (position == CharacterPortraitId.Auto) position = FindSide(speaker) ?? position;
        else if (speaker == TrundleRumpus) line.InQueue = masterRumpusQueue.Value;
        line.PortraitId = new(speaker, position);
    }

    /// <summary>
    /// Returns the hero who speaks as the main character, or null if there is none. Outside of battles, this is always the player's hero. If the
    /// same hero leads both teams, the hero named Vell speaks instead, so that nobody talks to themselves.
    /// </summary>
    string? FindMainCharacter(string? position)
    {
        if (encounterInstance == null) return inventory?.GetEquippedCharacters() is [var hero, ..] ? hero.Representation.CharacterBase.BaseID : null;
        var (left, right) = (FindLeader(encounterInstance.LeftTeam), FindLeader(encounterInstance.RightTeam));
        return left != null && left == right ? Vell : position == CharacterPortraitId.Right ? right : left;
    }

    static string? FindLeader(EncounterTeam? team) => team is { Characters: [var leader, ..] } ? GetId(leader) : null;

    /// <summary>Returns the side of the team to which the speaker belongs. Null if there is none.</summary>
    string? FindSide(string speaker)
    {
        if (encounterInstance == null) return null;
        if (encounterInstance.LeftTeam.Characters.Exists(character => GetId(character) == speaker)) return CharacterPortraitId.Left;
        return encounterInstance.RightTeam.Characters.Exists(character => GetId(character) == speaker) ? CharacterPortraitId.Right : null;
    }

    static string GetId(CombatCharacterInstanceRecipe character) => character.CharacterRecipe.Representation.CharacterBase.BaseID;

    string GetAttributeOrAuto(LocalizedDialogLine line, string attribute) =>
        localizationService.Parser.TryGetAttributeForKey(out string? value, attribute, line.LocalizationId, Category) && value.Length > 0
            ? value : CharacterPortraitId.Auto;
}
