using Kestra.Vantrel.Util.Promise;
using Side = Vell.Game.Battle.VellCombatSystem.Side;

namespace Vell.Game.Battle;

/// <summary>One use of an ability: its responder objects play until something stops it.</summary>
public sealed class VellAbility : VantrelInitializableBehaviour
{
    [Authored] public List<AbilityTag> AbilityTags = [];
    [Authored] public List<SceneObject> Responders = [];

    /// <summary>The name of the ability's asset.</summary>
    public string Id { get; private set; } = "";
    public int ChargeAmount { get; private set; }
    public IAlienBase AlienBase { get; private set; } = null!;
    public AlienStats Stats { get; private set; } = null!;
    public Side Side { get; private set; }
    public float EnemyAbilityChargeSpeed { get; private set; }
    public Sprite? AbilitySprite { get; private set; }

    /// <summary>Starts it; the promise resolves when it is stopped.</summary>
    public void RunAbility(Deferred resolveWhenFinish) => throw new NotImplementedException();

    /// <summary>Resolves what waits for its end, at once, and takes it away; the second call does nothing.</summary>
    public void Stop() => throw new NotImplementedException();

    public sealed class Factory
    {
        public VellAbility Create(VellAbilityScriptable asset, AlienInstanceRecipe recipe, Side side, int tier) => throw new NotImplementedException();
    }
}
