using Kestra.Vantrel.Util;

namespace Vell.Game.Board;

/// <summary>Is met by chance.</summary>
public sealed class RandomRangeCondition : ReevaluatableDispatcherCondition
{
    readonly DiscernibleStruct<bool> success = new();

    /// <summary>How likely it is met, from 0 to 1.</summary>
    [Authored] public float percentageValue;

    /// <summary>Draws when it is enabled; otherwise only when it is asked to.</summary>
    [Authored] public bool evaluateOnStart;

    public override IDiscernibleValue<bool> DiscernibleCondition => success;

    public override void EvaluateCondition() => success.UpdateValue(percentageValue >= World.Random.Value);

    protected override void Initialized()
    {
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    protected override void InitializedThenEnabled()
    {
        if (evaluateOnStart) EvaluateCondition();
    }
}
