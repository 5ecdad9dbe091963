using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>One thing that the dialogue box shows.</summary>
/// <param name="BlocksAdvancement">The player can't tap past it: it ends by its time limit or on request.</param>
/// <param name="PausesGame">The game stands still while it is shown.</param>
/// <param name="SmallSpeaker">The speaker takes less room than others.</param>
/// <param name="DurationLimitAfterAppearance">Seconds after everything of it has appeared; null: it waits for the player.</param>
/// <param name="Information">Text, speaker and whatever else the box's parts look for.</param>
public readonly record struct DialogPayload(
    bool BlocksAdvancement, bool PausesGame, bool SmallSpeaker, float? DurationLimitAfterAppearance, IVantrelWrapper Information)
{
    public DialogPayload(IVantrelWrapper information) : this(false, true, false, null, information) { }
}

/// <summary>A line with its markup.</summary>
public readonly record struct DialogMarkupText(string Text);

/// <summary>Who speaks, and on which side: "left", "right" or, until it is known, "auto".</summary>
public readonly record struct CharacterPortraitId(string CharacterId, string? OrientedRight = CharacterPortraitId.Left)
{
    public const string Left = "left", Right = "right", Auto = "auto";
}

/// <summary>What is seen behind a line.</summary>
public readonly record struct EnvironmentBackgroundId(string? backgroundID, string? stadiumID);
