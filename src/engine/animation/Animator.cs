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
        public float Blend, Duration;

        /// <summary>Double precision, because loops may run for weeks.</summary>
        public double Time, NextTime;
    }

    StateMachine? machine;
    LayerState[] layers = [];
    float[] values = [];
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
            values = value == null ? [] : [.. value.Parameters.Select(static parameter => parameter.Default)];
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
    public bool GetBool(string parameter) => IndexOf(parameter) is var i and >= 0 && values[i] != 0;
    public float GetFloat(string parameter) => IndexOf(parameter) is var i and >= 0 ? values[i] : 0;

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
            layer.Blend += seconds;
            layer.NextTime = TimeAfter(layer.Next, layer.NextTime, seconds);
        }
        else TryTransition(index);
        if (layer.Next is not { } next) return;
        if (layer.Blend < layer.Duration) return;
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
                if (condition.Test == '!') values[IndexOf(condition.Parameter!)] = 0;
            Begin(index, target, transition.Duration);
            return;
        }
    }

    void Begin(int index, AnimatorState target, float duration)
    {
        var layer = layers[index];
        (layer.Next, layer.NextTime, layer.Blend, layer.Duration) = (target, 0, 0, duration);
        // The transition starts from the current pose, whichever clip led to it.
        Write(layer.Current!, layer.Time, 1);
        foreach (var binding in BindingsOf(target.Clip)) binding.From = binding.Slot.Last;
    }

    void Enter(int index, AnimatorState state)
    {
        layers[index].Current = state;
        OnStateEntered?.Invoke(index, state.Name);
    }

    void Pose(LayerState layer)
    {
        Write(layer.Current!, layer.Time, 1, layer.Next);
        if (layer.Next != null) Write(layer.Next, layer.NextTime, layer.Duration > 0 ? Math.Clamp(layer.Blend / layer.Duration, 0, 1) : 1);
    }

    /// <param name="next">The state that is written afterwards. What it animates as well is skipped here; otherwise an object could be
    /// switched off and on in every frame.</param>
    void Write(AnimatorState state, double passes, float weight, AnimatorState? next = null)
    {
        if (state.Clip is not { } clip) return;
        float time = (float)(clip.Loops ? passes - Math.Floor(passes) : Math.Clamp(passes, 0, 1)) * clip.Length;
        var nextBindings = BindingsOf(next?.Clip);
        foreach (var binding in BindingsOf(clip))
        {
            if (Moves(nextBindings, binding.Slot)) continue;
            var value = binding.Track.Evaluate(time);
            binding.Slot.Write(weight >= 1 ? value : binding.From + (value - binding.From) * weight);
        }
    }

    static bool Moves(ClipBinding[] bindings, ClipSlot slot)
    {
        foreach (var binding in bindings)
            if (binding.Slot == slot) return true;
        return false;
    }

    ClipBinding[] BindingsOf(Clip? clip)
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
            float value = condition.Parameter == null ? passes : IndexOf(condition.Parameter) is var i and >= 0 ? values[i] : float.NaN;
            bool holds = condition.Test switch
            {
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

    static float Passes(AnimatorState state, float seconds) =>
        state.Clip is { Length: > 0 } clip ? seconds * state.Speed / clip.Length : state.Clip == null ? seconds * state.Speed : state.Speed;

    void Set(string parameter, ParameterType type, float value)
    {
        if (IndexOf(parameter) is var i and >= 0 && machine!.Parameters[i].Type == type) values[i] = value;
    }

    int IndexOf(string parameter)
    {
        var all = Parameters;
        for (int i = 0; i < all.Count; i++)
            if (all[i].Name == parameter) return i;
        return -1;
    }
}
