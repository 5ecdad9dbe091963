using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>A piece of content for the dialogue box, usually a line.</summary>
/// <param name="BlocksAdvancement">Whether the payload can't be tapped away. It then ends by its time limit or on request.</param>
/// <param name="PausesGame">Whether the game is paused while the payload is shown.</param>
/// <param name="SmallSpeaker">Whether the speaker takes up less space than usual.</param>
/// <param name="DurationLimitAfterAppearance">How long the payload stays after it has fully appeared, in seconds. Null to wait for a tap.</param>
/// <param name="Information">The text, the speaker and any other data for the parts of the dialogue box.</param>
public readonly record struct DialogPayload(
    bool BlocksAdvancement, bool PausesGame, bool SmallSpeaker, float? DurationLimitAfterAppearance, IVantrelWrapper Information)
{
    public DialogPayload(IVantrelWrapper information)
        : this(BlocksAdvancement: false, PausesGame: true, SmallSpeaker: false, DurationLimitAfterAppearance: null, information) { }
}

/// <summary>The text of a line, with markup.</summary>
public readonly record struct DialogMarkupText(string Text);

/// <summary>The speaking character and its side.</summary>
/// <param name="OrientedRight">The side, despite the name: "left", "right", or "auto" until the side is known.</param>
public readonly record struct CharacterPortraitId(string CharacterId, string? OrientedRight = CharacterPortraitId.Left)
{
    public const string Left = "left", Right = "right", Auto = "auto";
}

/// <summary>The background of a line and its stadium, the ground on which the speakers stand.</summary>
public readonly record struct EnvironmentBackgroundId(string? backgroundID, string? stadiumID);
