namespace Oravine.Game.Base.Network;

/// <summary>Gives each service its own way to the backend.</summary>
public sealed class HttpProxyFactory(Container container)
{
    public HttpProxy Create(HttpProxyCreationParams? settings = null) =>
        container.Create<HttpProxy>(settings ?? new HttpProxyCreationParams());
}
