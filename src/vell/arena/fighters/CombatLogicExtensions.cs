namespace Vell.Arena;

static class CombatLogicExtensions
{
    /// <summary>Copies a logic template into a new container, and initialises the copy before returning it.</summary>
    public static SceneObject SpawnLogic(this Container container, SceneObject template, Action<Container> install, Transform? parent = null) =>
        container.CreateSubContainer(install, parent).SpawnLogic(template);

    /// <summary>Copies a logic template into an existing container, and initialises the copy before returning it.</summary>
    public static SceneObject SpawnLogic(this Container container, SceneObject template)
    {
        var logic = container.Instantiator.Copy(template);
        logic.InitializeChildren(includeInactive: true);
        return logic;
    }
}
