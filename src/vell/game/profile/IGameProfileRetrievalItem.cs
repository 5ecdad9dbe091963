using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>Part of the whole profile that the server sends when a session starts.</summary>
public interface IGameProfileRetrievalItem : IProfileResponseItem;
