namespace Kestra.Vantrel.Dialog;

/// <summary>A property of a dialogue line on which the look of the dialogue box can depend.</summary>
public enum DisplayCondition
{
    /// <summary>Whether the speaker stands on the right side.</summary>
    OrientedRight = 0,
    PausesGame = 1,
    BlocksAdvancement = 2,
    SmallSpeaker = 3,
}

public static class DisplayConditionExtensions
{
    public static bool MeetsCondition(this DisplayCondition c, DisplayPayloadInfo evt) => c switch
    {
        // Despite its name, the field contains a side, not a bool.
        DisplayCondition.OrientedRight =>
            evt.Payload.Information.TryResolve<CharacterPortraitId>(out var id, optional: true) && id.OrientedRight == CharacterPortraitId.Right,
        DisplayCondition.PausesGame => evt.Payload.PausesGame,
        DisplayCondition.BlocksAdvancement => evt.Payload.BlocksAdvancement,
        DisplayCondition.SmallSpeaker => evt.Payload.SmallSpeaker,
        _ => false,
    };
}
