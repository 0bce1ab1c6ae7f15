using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

public sealed class BannerConfigDataModel : DataModel
{
    public bool isOpenInNormalSequence = true;
    public bool isOpenInDaily = true;
}

public sealed class BannerConfigData : ConfigurationData<BannerConfigDataModel, BannerConfigData>;

/// <summary>Says where a banner may be shown.</summary>
public interface IBannerService
{
    bool GetIsBannerOpenByGameState(GameState targetGameState);
}

public sealed class BannerService : IBannerService
{
    public bool GetIsBannerOpenByGameState(GameState targetGameState) => targetGameState switch
    {
        GameState.DAILYQUEST => BannerConfigData.Instance.model.isOpenInDaily,
        GameState.NORMALSEQUENCE => BannerConfigData.Instance.model.isOpenInNormalSequence,
        _ => true,
    };
}
