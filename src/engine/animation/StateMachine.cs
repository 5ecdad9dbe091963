namespace Vell.Engine;

public enum ParameterType { Float, Int, Bool, Trigger }

/// <summary>A parameter by which the game controls an animator.</summary>
public sealed record AnimatorParameter(string Name, ParameterType Type, float Default = 0);

/// <summary>A condition for a transition: the value of a parameter, or how often the state has been played.</summary>
/// <param name="Parameter">Null for how often the state has been played.</param>
/// <param name="Test">How the parameter is compared with the value: '=', '&lt;', '>', or '!' for a trigger that is set.</param>
public readonly record struct Condition(string? Parameter, char Test, float Value)
{
    internal const char TriggerTest = '!';

    public static Condition True(string parameter) => new(parameter, '=', 1);
    public static Condition False(string parameter) => new(parameter, '=', 0);
    public static Condition Equal(string parameter, int value) => new(parameter, '=', value);
    public static Condition Above(string parameter, float value) => new(parameter, '>', value);
    public static Condition Below(string parameter, float value) => new(parameter, '<', value);

    /// <summary>Holds when the trigger is set. The transition resets the trigger.</summary>
    public static Condition Triggered(string parameter) => new(parameter, TriggerTest, 1);

    /// <summary>Holds once the state's normalised time has reached this number.</summary>
    public static Condition Played(float passes = 1) => new(null, '>', passes);
}

public sealed record AnimatorState(string Name, Clip? Clip, float Speed, string? TimeParameter);

/// <summary>
/// A transition between two states, which takes <paramref name="Duration"/> seconds. If <paramref name="From"/> is null, it starts from any
/// state except the target.
/// </summary>
public sealed record AnimatorTransition(string? From, string To, float Duration, Condition[] Conditions);

/// <summary>
/// The states of an animator with their clips, and the transitions between them. There is one for each family of screens; it is created in
/// code and shared by all of their animators. States and transitions are added to the latest layer. A layer starts in its first state.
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

    /// <summary>
    /// Adds a state. Without a clip it lasts one second and moves nothing. Speed 0 is for states whose time the game sets itself, with
    /// <see cref="Animator.Play"/>.
    /// </summary>
    /// <param name="time">A parameter that sets the position in the clip, from 0 to 1, instead of the clock.</param>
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

    /// <summary>Begins a new layer, whose states run at the same time as those of the others.</summary>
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
