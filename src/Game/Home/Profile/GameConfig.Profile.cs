using Newtonsoft.Json;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Community;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    public BadgeConfigDataModel? BadgeConfigDataModel { get; set; }

    [RemoteDocument]
    public CommunityConfigDataModel? CommunityPopUpConfigDataModel { get; set; }

    [JsonProperty("avatarCosmetics")]
    public CosmeticsConfig? AvatarCosmetics { get; set; }

    [JsonProperty("clientFiles")]
    public ClientFiles? ClientFiles { get; set; }
}
