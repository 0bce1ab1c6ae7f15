using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Screens.Messages;

public sealed class RateUsConfigDataModel : DataModel
{
    /// <summary>The levels after whose win the player may be asked for a rating.</summary>
    public List<int> progressListToShow = [];
}

/// <summary>When the player is asked for a rating, as the configuration last said.</summary>
public sealed class RateUsConfigData : ConfigurationData<RateUsConfigDataModel, RateUsConfigData>
{
    public static IReadOnlyList<int> ProgressListToShow => Model.progressListToShow;
}
