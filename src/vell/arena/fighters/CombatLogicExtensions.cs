namespace Vell.Arena;

static class CombatLogicExtensions
{
    /// <summary>Copies the template with a context of its own, and has it work before this returns.</summary>
    public static SceneObject SpawnLogic(this Container container, SceneObject template, Action<Container> install, Transform? home = null) =>
        container.CreateSubContainer(install, home).SpawnLogic(template);

    /// <summary>The same in a context that is ready.</summary>
    public static SceneObject SpawnLogic(this Container container, SceneObject template)
    {
        var logic = container.Instantiator.Copy(template);
        logic.InitializeChildren(includeInactive: true);
        return logic;
    }
}
