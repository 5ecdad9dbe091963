using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>A condition that is true at random. Listeners are only notified if the result differs from the previous one.</summary>
public abstract class ChanceCondition : ReevaluatableDispatcherCondition
{
    readonly DiscernibleStruct<bool> success = new();

    /// <summary>Whether the condition is evaluated each time the component is enabled. If false, it is only evaluated on request.</summary>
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
