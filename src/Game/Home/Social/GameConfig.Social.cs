using Oravine.Game.Home.Social;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public SocialLoginConfigDataModel? SocialLoginConfigData { get; set; }
}
