namespace Vell.Framework.Presentation;

/// <summary>An authored event that passes the payload to its listeners.</summary>
public sealed class ActionResponseEvent : AuthoredEvent<IVantrelWrapper?>;
