namespace Vell.Framework.Data;

/// <summary>Asks the first scene to restart the whole game.</summary>
public sealed class RequestRestartGameSignal;
