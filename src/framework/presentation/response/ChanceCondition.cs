using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>Is met by chance. Met twice in a row is no change: nobody hears of the second time.</summary>
public abstract class ChanceCondition : ReevaluatableDispatcherCondition
{
    readonly DiscernibleStruct<bool> success = new();

    /// <summary>Draws when it is enabled; otherwise only when it is asked to.</summary>
    [Authored] public bool evaluateOnStart;

    public override IDiscernibleValue<bool> DiscernibleCondition => success;

    /// <summary>From 0 to 1.</summary>
    protected abstract float Chance { get; }

    public override void EvaluateCondition() => success.UpdateValue(Chance >= World.Random.Value);

    protected override void InitializedThenEnabled()
    {
        if (evaluateOnStart) EvaluateCondition();
    }
}
