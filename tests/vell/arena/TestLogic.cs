using Vell.Arena;

namespace Vell.Tests.Arena;

/// <summary>Spawns combat logic for the left team, with a point vault and a target selector on the same object.</summary>
static class TestLogic
{
    public static T Spawn<T>(this TestArena arena, int points, Action<T, SceneObject> prepare) where T : Component, new()
    {
        var template = new SceneObject(typeof(T).Name);
        template.Add<CVXPointVault>().initialValues = [new() { Amount = points }];
        template.Add<TargetSelector>();
        template.Add<T>(logic => prepare(logic, template));
        return arena.Left.CombatTeam.SpawnCombatLogic(template, null).Get<T>()!;
    }

    public static PointVault<PointVaultTypes> Vault(this Component logic) => logic.Get<CVXPointVault>()!.PointVault;
}
