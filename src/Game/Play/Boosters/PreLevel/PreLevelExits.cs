using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>What the two pop-ups before a level do alike.</summary>
internal static class PreLevelExits
{
    private static readonly string[] StorePopUps = ["StorePopUp", "NewStorePopUp", "DynamicStorePopUp"];

    /// <summary>No level begins behind the store, or under a chest or pack that is about to come up.</summary>
    public static bool IsHeldUp =>
        StorePopUps.Any(UIContainer.Instance!.ScreenManager.IsScreenActive) || QiroApplication.RootContainer.Resolve<IGenericRewardsDataFlowHandler>().IsOpening;

    /// <summary>Leads home a player who has lost the level and wants no other try.</summary>
    public static void GoHome(ButtonLocation buttonLocation)
    {
        new QuitLevelCommand().Execute();
        new ReturnToLobbyCommand(buttonLocation, LevelState.LevelFailed).Execute();
    }
}
