namespace Vell.Game.Battle;

/// <summary>Provides the positions of effect zones for each side: at its home, in the middle and at the opponent's home.</summary>
public sealed class EffectZoneManager : VantrelInitializableBehaviour
{
    [Inject] readonly Battlefield _battlefield = null!;

    [Authored] internal Transform _effectsContrainer = null!;
    Vector3[] _leftZones = [], _rightZones = [];

    /// <summary>The parent of all effect zones.</summary>
    public Transform EffectsContrainer => _effectsContrainer;

    /// <summary>The positions of the side's zones, indexed by <see cref="VellAreaEffect.EffectZones"/>.</summary>
    public IReadOnlyList<Vector3> LeftZones
    {
        get
        {
            Initialize();
            return _leftZones;
        }
    }

    /// <inheritdoc cref="LeftZones"/>
    public IReadOnlyList<Vector3> RightZones
    {
        get
        {
            Initialize();
            return _rightZones;
        }
    }

    protected override void Initialized()
    {
        float homeDistance = _battlefield.BattleFieldLength / 2;
        _leftZones = [new(-homeDistance, 0, 0), default, new(homeDistance, 0, 0)];
        _rightZones = [new(homeDistance, 0, 0), default, new(-homeDistance, 0, 0)];
    }
}
