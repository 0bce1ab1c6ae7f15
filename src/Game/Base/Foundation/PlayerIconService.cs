using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Foundation;

/// <summary>Knows which picture an avatar stands for. The caller loads it.</summary>
public interface IPlayerIconService
{
    IAsset GetPlayerAvatarAsset(int id);

    /// <summary>The picture at the address, or that of the avatar when there is none.</summary>
    IAsset GetSocialAvatarOrIconAvatar(string? url, int id);
}

public sealed class PlayerIconService : IPlayerIconService
{
    private const int OwnPicture = 1000;
    private const string AvatarsResourceFolderPath = "avatars";

    public IAsset GetPlayerAvatarAsset(int id) => id == OwnPicture
        ? new RemoteRawTextureAsset(ServiceLocator.Get<IPlayerCredentialsService>()?.PlayerAvatarUrl ?? "")
        : new ResourceAsset($"{AvatarsResourceFolderPath}/{id}");

    public IAsset GetSocialAvatarOrIconAvatar(string? url, int id) =>
        string.IsNullOrEmpty(url) ? GetPlayerAvatarAsset(id) : new RemoteRawTextureAsset(url);
}
