namespace Vell.Framework.Core;

/// <summary>Marks the object that carries the sound; the work is done elsewhere.</summary>
public class SoundSystem : Component;
