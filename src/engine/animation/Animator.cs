namespace Vell.Engine;

/// <summary>
/// A component that plays the clips of a state machine on the objects below it. Setting a parameter that the state machine doesn't have
/// does nothing. A transition begins when the animator is next evaluated, after the frame's coroutines; until it is complete, its source is
/// still the current state.
/// </summary>
public sealed class Animator : Component
{
    sealed class LayerState(StateMachine.Layer layer)
    {
        public readonly StateMachine.Layer Layer = layer;
        public AnimatorState? Current = layer.States.Count > 0 ? layer.States[0] : null;
        public AnimatorState? Next;

        /// <summary>The seconds since the transition to the next state began, and those that it takes.</summary>
        public float TransitionTime, TransitionDuration;

        /// <summary>
        /// The positions in the current and the next state, in passes: 1.5 is halfway through the second pass. Double precision, because
        /// loops may run for weeks.
        /// </summary>
        public double Time, NextTime;
    }

    StateMachine? machine;
    LayerState[] layers = [];
    float[] parameterValues = [];
    readonly Dictionary<Clip, ClipBinding[]> bindings = [];
    readonly List<ClipSlot> slots = [];

    [Authored]
    public StateMachine? Machine
    {
        get => machine;
        set
        {
            machine = value;
            layers = value == null ? [] : [.. value.Layers.Select(static layer => new LayerState(layer))];
            parameterValues = value == null ? [] : [.. value.Parameters.Select(static parameter => parameter.Default)];
        }
    }

    [Authored] public float Speed = 1;

    /// <summary>Whether it uses real time, and so also runs while the game is paused.</summary>
    [Authored] public bool IsUnscaled;

    public bool IsRunning => machine != null && IsActiveAndEnabled;
    public int LayerCount => layers.Length;
    public IReadOnlyList<AnimatorParameter> Parameters => machine?.Parameters ?? [];

    /// <summary>Raised when a state has become the current one, with the layer and the state's name.</summary>
    public event Action<int, string>? OnStateEntered;

    public string CurrentState(int layer = 0) => layer < layers.Length ? layers[layer].Current?.Name ?? "" : "";
    public bool IsInState(string state, int layer = 0) => CurrentState(layer) == state;

    /// <summary>
    /// Returns how often the current state has been played: 1 is one full pass. Keeps counting when the clip has ended and holds its last
    /// pose.
    /// </summary>
    public float NormalizedTime(int layer = 0) => layer < layers.Length ? (float)layers[layer].Time : 0;
    public bool IsInTransition(int layer = 0) => layer < layers.Length && layers[layer].Next != null;
    public bool HasState(string state, int layer = 0) => layer < layers.Length && layers[layer].Layer.Find(state) != null;

    public void SetBool(string parameter, bool value) => Set(parameter, ParameterType.Bool, value ? 1 : 0);
    public void SetInt(string parameter, int value) => Set(parameter, ParameterType.Int, value);
    public void SetFloat(string parameter, float value) => Set(parameter, ParameterType.Float, value);
    public void SetTrigger(string parameter) => Set(parameter, ParameterType.Trigger, 1);
    public void ResetTrigger(string parameter) => Set(parameter, ParameterType.Trigger, 0);
    public bool GetBool(string parameter) => IndexOf(parameter) is var i and >= 0 && parameterValues[i] != 0;
    public float GetFloat(string parameter) => IndexOf(parameter) is var i and >= 0 ? parameterValues[i] : 0;

    /// <summary>Makes a state the current one at once; its pose is applied at the next evaluation. Does nothing if the state is unknown.</summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0)
    {
        if (layer >= layers.Length || layers[layer].Layer.Find(state) is not { } newState) return;
        var layerState = layers[layer];
        layerState.Next = null;
        layerState.Time = normalizedTime;
        Enter(layer, newState);
    }

    /// <summary>Advances by some seconds and poses the objects at once. With 0 it only applies recent changes.</summary>
    public void Evaluate(float seconds)
    {
        seconds *= Speed;
        for (int i = 0; i < layers.Length; i++)
        {
            if (layers[i].Current == null) continue;
            Advance(i, seconds);
            Pose(layers[i]);
        }
    }

    /// <summary>Resets the layers to their first states, and the parameters to their defaults.</summary>
    public void Restart() => Machine = machine;

    protected override void Animate() => Evaluate(IsUnscaled ? World.Time.UnscaledDelta : World.Time.Delta);

    void Advance(int index, float seconds)
    {
        var layer = layers[index];
        layer.Time = TimeAfter(layer.Current!, layer.Time, seconds);
        if (layer.Next != null)
        {
            layer.TransitionTime += seconds;
            layer.NextTime = TimeAfter(layer.Next, layer.NextTime, seconds);
        }
        else TryTransition(index);
        if (layer.Next is not { } next) return;
        if (layer.TransitionTime < layer.TransitionDuration) return;
        layer.Next = null;
        layer.Time = layer.NextTime;
        Enter(index, next);
    }

    void TryTransition(int index)
    {
        var layer = layers[index];
        foreach (var transition in layer.Layer.Transitions)
        {
            if (transition.From == null ? transition.To == layer.Current!.Name : transition.From != layer.Current!.Name) continue;
            if (!AllHold(transition.Conditions, (float)layer.Time) || layer.Layer.Find(transition.To) is not { } target) continue;
            foreach (var condition in transition.Conditions)
                if (condition.Test == Condition.TriggerTest) parameterValues[IndexOf(condition.Parameter!)] = 0;
            BeginTransition(index, target, transition.Duration);
            return;
        }
    }

    void BeginTransition(int index, AnimatorState target, float duration)
    {
        var layer = layers[index];
        (layer.Next, layer.NextTime, layer.TransitionTime, layer.TransitionDuration) = (target, 0, 0, duration);
        // The transition blends from the last values that were written, so the current pose is written first.
        Write(layer.Current!, layer.Time, weight: 1);
        foreach (var binding in GetBindings(target.Clip)) binding.BlendFrom = binding.Slot.LastValue;
    }

    void Enter(int index, AnimatorState state)
    {
        layers[index].Current = state;
        OnStateEntered?.Invoke(index, state.Name);
    }

    void Pose(LayerState layer)
    {
        Write(layer.Current!, layer.Time, weight: 1, layer.Next);
        if (layer.Next != null) Write(layer.Next, layer.NextTime, layer.TransitionDuration > 0 ? Math.Clamp(layer.TransitionTime / layer.TransitionDuration, 0, 1) : 1);
    }

    /// <summary>Applies a state's clip to the objects.</summary>
    /// <param name="weight">1 applies the clip's values; less blends them with the values from which the transition started.</param>
    /// <param name="next">The state that is written afterwards. What it animates as well is skipped here; otherwise an object could be
    /// switched off and on in every frame.</param>
    void Write(AnimatorState state, double passes, float weight, AnimatorState? next = null)
    {
        if (state.Clip is not { } clip) return;
        float time = (float)(clip.Loops ? passes - Math.Floor(passes) : Math.Clamp(passes, 0, 1)) * clip.Length;
        var nextBindings = GetBindings(next?.Clip);
        foreach (var binding in GetBindings(clip))
        {
            if (Animates(nextBindings, binding.Slot)) continue;
            var value = binding.Track.Evaluate(time);
            binding.Slot.Write(weight >= 1 ? value : binding.BlendFrom + (value - binding.BlendFrom) * weight);
        }
    }

    static bool Animates(ClipBinding[] bindings, ClipSlot slot)
    {
        foreach (var binding in bindings)
            if (binding.Slot == slot) return true;
        return false;
    }

    ClipBinding[] GetBindings(Clip? clip)
    {
        if (clip == null) return [];
        if (bindings.TryGetValue(clip, out var existing)) return existing;
        var created = new List<ClipBinding>();
        foreach (var track in clip.Tracks)
            if (track.Bind(Transform, slots) is { } binding) created.Add(binding);
        return bindings[clip] = [.. created];
    }

    bool AllHold(Condition[] conditions, float passes)
    {
        foreach (var condition in conditions)
        {
            // No comparison holds for NaN, so a transition with an unknown parameter never starts.
            float value = condition.Parameter == null ? passes : IndexOf(condition.Parameter) is var i and >= 0 ? parameterValues[i] : float.NaN;
            bool holds = condition.Test switch
            {
                // A state counts as played once as soon as its first pass ends, at exactly 1.
                '>' => condition.Parameter == null ? value >= condition.Value : value > condition.Value,
                '<' => value < condition.Value,
                _ => value == condition.Value,
            };
            if (!holds) return false;
        }
        return true;
    }

    double TimeAfter(AnimatorState state, double time, float seconds) =>
        state.TimeParameter == null ? time + Passes(state, seconds) : GetFloat(state.TimeParameter);

    /// <summary>
    /// Converts seconds to passes of the state's clip. Without a clip a pass lasts one second; a clip of zero length is played once in each
    /// frame.
    /// </summary>
    static float Passes(AnimatorState state, float seconds) =>
        state.Clip is { Length: > 0 } clip ? seconds * state.Speed / clip.Length : state.Clip == null ? seconds * state.Speed : state.Speed;

    void Set(string parameter, ParameterType type, float value)
    {
        if (IndexOf(parameter) is var i and >= 0 && machine!.Parameters[i].Type == type) parameterValues[i] = value;
    }

    int IndexOf(string parameter)
    {
        var all = Parameters;
        for (int i = 0; i < all.Count; i++)
            if (all[i].Name == parameter) return i;
        return -1;
    }
}
