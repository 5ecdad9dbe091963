namespace Vell.Game.Battle;

/// <summary>What a fighter leaves behind who runs at the opponent to strike.</summary>
[CallbackOrder(Late = 60)]
public sealed class DashTrail : Component
{
    static readonly Vector3 body = new(0, BattleLine.Units(170), 0);

    [Authored] internal List<ParticleSystem> clouds = [];
    FighterPicture? runner;

    public void Begin(FighterPicture runner, AbilityArt art)
    {
        this.runner = runner;
        // Everything streams backwards.
        Transform.LocalScale = new(runner.Get<VellCharacterBattleController>()!.Side == VellCombatSystem.Side.Left ? 1 : -1, 1, 1);
        Get<AbilityPicture>()!.Show(art, null);
        Follow();
    }

    /// <summary>What is there already fades.</summary>
    public void End()
    {
        runner = null;
        foreach (var cloud in clouds) cloud.Stop();
        Get<EffectLifetime>()!.EndIn(.8f);
    }

    protected override void LateFrame() => Follow();

    void Follow()
    {
        if (runner.IsAlive()) Transform.Position = runner.Feet + body;
    }
}
