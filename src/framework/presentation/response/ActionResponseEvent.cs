namespace Vell.Framework.Presentation;

/// <summary>Authored calls that are given the payload.</summary>
public sealed class ActionResponseEvent : AuthoredEvent<IVantrelWrapper?>;
