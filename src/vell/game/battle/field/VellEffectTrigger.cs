using Kestra.Vantrel.Util;

namespace Vell.Game.Battle;

/// <summary>Tracks which active fighters stand in a zone, and triggers the zone's effects on them.</summary>
public sealed class VellEffectTrigger : VantrelInitializableBehaviour
{
    [Inject] readonly Battlefield _battlefield = null!;

    /// <summary>When the zone's effects are applied: as a fighter enters or leaves, and at intervals to each fighter in the zone.</summary>
    [Authored] internal bool _onEnter, _onExit, _onTick;

    /// <summary>Seconds between two ticks.</summary>
    [Authored] internal float _tickDuration;

    /// <summary>Half of the zone's width.</summary>
    [Authored] internal float _triggerSize;
    readonly List<VellCharacterBattleController> _capturedControllers = [];
    float _tickTime;

    public bool Contains(VellCharacterBattleController fighter) => _capturedControllers.Contains(fighter);

    /// <summary>Whether the fighter stands in the zone. Exactly on the edge is outside.</summary>
    public bool Intersects(VellCharacterBattleController fighter) =>
        MathF.Abs(fighter.Transform.Position.X - Transform.Position.X) < _triggerSize;

    public void OnEnter(VellCharacterBattleController fighter)
    {
        _capturedControllers.Add(fighter);
        if (_onEnter) Triggered(fighter);
    }

    public void OnExit(VellCharacterBattleController fighter)
    {
        _capturedControllers.Remove(fighter);
        if (_onExit) Triggered(fighter);
    }

    /// <summary>Removes fighters that have been swapped for another alien, wherever they stand.</summary>
    public void ReleaseAllBut(VellCharacterBattleController player, VellCharacterBattleController enemy)
    {
        for (int i = _capturedControllers.Count - 1; i >= 0; i--)
            if (_capturedControllers[i] != player && _capturedControllers[i] != enemy) _capturedControllers.RemoveAt(i);
    }

    protected override void Initialized() => _battlefield.AddEffectTrigger(this);
    protected override void Destroyed() => _battlefield.RemoveEffectTrigger(this);

    protected override void Frame()
    {
        if (!_onTick) return;
        _tickTime += World.Time.Delta;
        if (_tickTime < _tickDuration) return;
        _tickTime = 0;
        for (int i = 0; i < _capturedControllers.Count; i++) Triggered(_capturedControllers[i]);
    }

    void Triggered(VellCharacterBattleController fighter)
    {
        var effects = VantrelListPool<IBaseEffect>.Claim();
        Object.GetAllInChildren(effects);
        foreach (var effect in effects) effect.DoAction(fighter);
        VantrelListPool<IBaseEffect>.Release(effects);
    }
}
