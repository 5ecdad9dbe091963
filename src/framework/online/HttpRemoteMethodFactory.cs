/*
 * Creates a new, separate HTTP remote method for each requested address.
 */
namespace Vell.Framework.Online;

public sealed class HttpRemoteMethodFactory : IFactory<string, IRemoteMethod>
{
    public IRemoteMethod Create(string address) => new HttpRemoteMethod(address);
}
