/*
 * Overwrites the fields of the object it is given with the values of the moment, read from the
 * static data areas, and keeps no state of its own.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Tells the backend how far the player is and what the player owns, so that it can choose a configuration.</summary>
public sealed class GlobalSegmentationDataProvider : IProfileSegmentationDataProvider
{
    public void UpdateSegmentationObject(ProfileSegmentationData data)
    {
        // Only the language remains, without the region: en-US gives en.
        data.DeviceLanguage = SystemLanguageAndRegionProvider.CultureInfo.TwoLetterISOLanguageName;
        data.AppLanguage = Localisation.Language;
        data.Progress = PlayerData.Progress;
        data.Attempt = PlayerData.SessionCount;
        data.Coins = PlayerData.Coin;
        data.Lives = LifeSystemData.CurrentLifeCount;
        // The backend's names differ from the enum's: super undo is Merger, undo is Propeller,
        // shuffle is Claw and magnet is AddSlot. Swapping two would report wrong stocks without
        // any error.
        data.SuperUndoAmount = AmountOf(BoosterType.Merger);
        data.UndoAmount = AmountOf(BoosterType.Propeller);
        data.ShuffleAmount = AmountOf(BoosterType.Claw);
        data.MagnetAmount = AmountOf(BoosterType.AddSlot);
        data.IsInQiroMasters = PlayerData.QiroMasterJoined();
    }

    private static int AmountOf(BoosterType booster) => BoosterData.Instance.model.InventoryData[booster].Amount;
}
