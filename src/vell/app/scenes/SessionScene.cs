/*
 * Adds the installer that eagerly creates the session starter, in a child scene of the system
 * ignition scene.
 */
namespace Vell.App;

/// <summary>Loaded while the player's session starts.</summary>
public static class SessionScene
{
    public const string Name = "SceneSession";

    public static SceneDefinition Definition { get; } = new(Name, static scene => scene.Create("Installer").Add<VellSessionInstaller>())
    {
        Parent = SystemIgnitionScene.Name,
    };
}
