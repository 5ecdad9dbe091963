using Vell.Arena;

namespace Vell.Tests.Arena;

static class TestLogic
{
    /// <summary>Spawns combat logic for the left team, with a point vault and a target selector on the same object. The selector targets the opponent.</summary>
    /// <param name="prepare">Called with the component and its object before they are copied.</param>
    public static T Spawn<T>(this TestArena arena, int pointsInVault, Action<T, SceneObject>? prepare = null) where T : Component, new()
    {
        var template = new SceneObject(typeof(T).Name);
        template.Add<CVXPointVault>().initialValues = [new() { Amount = pointsInVault }];
        template.Add<TargetSelector>();
        template.Add<T>(logic => prepare?.Invoke(logic, template));
        return arena.Left.CombatTeam.SpawnCombatLogic(template, visuals: null).Get<T>()!;
    }

    public static PointVault<PointVaultTypes> Vault(this Component logic) => logic.Get<CVXPointVault>()!.PointVault;
}
