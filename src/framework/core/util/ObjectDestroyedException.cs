namespace Kestra.Vantrel.Util;

/// <summary>Means that a collider was destroyed while it was still needed. Not used by the game.</summary>
public class ObjectDestroyedException() : Exception("Collider was destroyed");
