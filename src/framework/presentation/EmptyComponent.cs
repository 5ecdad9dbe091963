namespace Vell.Framework.Presentation;

/// <summary>A component without any function, for objects that only need one to run coroutines.</summary>
public sealed class EmptyComponent : Component;

/// <summary>Marks an object whose art changes at run time. The mark is only for authors: no code reads it. Not used by the game.</summary>
public sealed class DoNotStaticallyBatch : Component;
