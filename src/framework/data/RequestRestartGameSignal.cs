namespace Vell.Framework.Data;

/// <summary>Asks the first scene to start the whole game again.</summary>
public sealed class RequestRestartGameSignal;
