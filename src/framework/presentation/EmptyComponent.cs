namespace Vell.Framework.Presentation;

/// <summary>Gives a new object something to run routines on.</summary>
public sealed class EmptyComponent : Component;

/// <summary>Marks an object whose art changes at run time.</summary>
public sealed class DoNotStaticallyBatch : Component;
