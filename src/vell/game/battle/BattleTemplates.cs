namespace Vell.Game.Battle;

static class BattleTemplates
{
    /// <summary>
    /// The battle line: the ground on which the fighters stand, with the managers that run the battle. Its origin is the middle of the ground.
    /// </summary>
    [Template("Prefabs/CombatSystem/BattleLine")]
    static void BattleLine(TemplateNode line)
    {
        line.Add<VellAbilityManager>();
        line.Add<BuffManager>();
        line.Add<Battlefield>();
        var background = line.Child("Background");
        background.Add<VellBackgroundContainer>();
        background.Add<SceneryDusk>();
        line.Child("Characters").Add<VellCharacterContainer>();
        // The effects for the two figures that transform into aliens, in the order of IntroCharacter.
        line.Add<VellCharacterBattleManager>(manager => manager.effectSwapTemplate =
        [
            line.Resources.Load<SceneObject>("Templates/Effects/SwapVell"),
            line.Resources.Load<SceneObject>("Templates/Effects/SwapDrosk"),
        ]);
        var zones = line.Child("Zones").Transform;
        line.Add<EffectZoneManager>(manager => manager._effectsContrainer = zones);
    }
}
