using Vell.Framework.Online;

namespace Vell.Game.Profile;

public interface IGameProfileModRequestItem : IProfileModRequestItem;
