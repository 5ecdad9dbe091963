namespace Kestra.Vantrel.Util.AnimParameters;

/// <summary>An animator parameter that is selected in authored content. Does nothing if the animator or the parameter is missing.</summary>
public class AnimParameterSelector
{
    /// <summary>The animator that has the parameter.</summary>
    public Animator? Parent;
    public string Name = "";

    public void ApplyTrigger()
    {
        if (IsReady) Parent!.SetTrigger(Name);
    }

    public void ResetTrigger()
    {
        if (IsReady) Parent!.ResetTrigger(Name);
    }

    public void ApplyInteger(int integer)
    {
        if (IsReady) Parent!.SetInt(Name, integer);
    }

    public void ApplyBool(bool boolean)
    {
        if (IsReady) Parent!.SetBool(Name, boolean);
    }

    public void ApplyFloat(float floatingPoint)
    {
        if (IsReady) Parent!.SetFloat(Name, floatingPoint);
    }

    bool IsReady => Parent.IsAlive() && Parent.IsRunning;
}

public enum LimitAnimParameterType
{
    Float = 0,
    Int = 1,
    Bool = 2,
    Trigger = 3,
}

/// <summary>Tells authoring tools which type of parameter a selector field is meant for.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LimitAnimParameter(LimitAnimParameterType type) : Attribute
{
    public readonly LimitAnimParameterType Type = type;
}
