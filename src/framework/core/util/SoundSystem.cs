namespace Vell.Framework.Core;

/// <summary>Marks the object that contains the sound components. Has no function of its own.</summary>
public class SoundSystem : Component;
