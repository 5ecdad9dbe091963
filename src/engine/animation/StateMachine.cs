namespace Vell.Engine;

public enum ParameterType { Float, Int, Bool, Trigger }

/// <summary>A value by which the game steers an animator.</summary>
public sealed record AnimatorParameter(string Name, ParameterType Type, float Default = 0);

/// <summary>When a transition may begin: a parameter stands right, or the state has run a number of passes.</summary>
public readonly record struct Condition(string? Parameter, char Test, float Value)
{
    public static Condition True(string parameter) => new(parameter, '=', 1);
    public static Condition False(string parameter) => new(parameter, '=', 0);
    public static Condition Equal(string parameter, int value) => new(parameter, '=', value);
    public static Condition Above(string parameter, float value) => new(parameter, '>', value);
    public static Condition Below(string parameter, float value) => new(parameter, '<', value);

    /// <summary>A trigger was set; beginning the transition uses it up.</summary>
    public static Condition Triggered(string parameter) => new(parameter, '!', 1);

    /// <summary>The state's normalised time has reached the number.</summary>
    public static Condition Played(float passes = 1) => new(null, '>', passes);
}

public sealed record AnimatorState(string Name, Clip? Clip, float Speed, string? Time);

/// <summary>From null: from any state but the target.</summary>
public sealed record AnimatorTransition(string? From, string To, float Duration, Condition[] Conditions);

/// <summary>
/// States with their clips, and what leads from one to the other; one for each family of screens, made in code and shared by all of its
/// animators. States and transitions belong to the layer begun last; a layer starts in its first state.
/// </summary>
public sealed class StateMachine(string name)
{
    internal sealed class Layer
    {
        public readonly List<AnimatorState> States = [];
        public readonly List<AnimatorTransition> Transitions = [];

        public AnimatorState? Find(string name)
        {
            foreach (var state in States)
                if (state.Name == name) return state;
            return null;
        }
    }

    readonly List<AnimatorParameter> parameters = [];
    internal readonly List<Layer> Layers = [new()];

    public string Name { get; } = name;
    public IReadOnlyList<AnimatorParameter> Parameters => parameters;

    public StateMachine Bool(string parameter, bool value = false) => Add(new(parameter, ParameterType.Bool, value ? 1 : 0));
    public StateMachine Int(string parameter, int value = 0) => Add(new(parameter, ParameterType.Int, value));
    public StateMachine Float(string parameter, float value = 0) => Add(new(parameter, ParameterType.Float, value));
    public StateMachine Trigger(string parameter) => Add(new(parameter, ParameterType.Trigger));

    /// <summary>A state without clip lasts a second and moves nothing. Speed 0 is for states that are scrubbed by the game.</summary>
    /// <param name="time">A parameter that says which part of the clip has passed, in place of the clock.</param>
    public StateMachine State(string state, Clip? clip = null, float speed = 1, string? time = null)
    {
        Layers[^1].States.Add(new(state, clip, speed, time));
        return this;
    }

    public StateMachine Transition(string from, string to, float duration, params Condition[] when)
    {
        Layers[^1].Transitions.Add(new(from, to, duration, when));
        return this;
    }

    public StateMachine FromAny(string to, float duration, params Condition[] when)
    {
        Layers[^1].Transitions.Add(new(null, to, duration, when));
        return this;
    }

    public StateMachine NextLayer()
    {
        Layers.Add(new());
        return this;
    }

    StateMachine Add(AnimatorParameter parameter)
    {
        parameters.Add(parameter);
        return this;
    }
}
