using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.LiveOps.MassComp;

public sealed class MassCompPopupOpenedSignal : Signal<GenericRewardsPayloadData, AccumulatedRewardsPopupViewData?>;

public sealed class MassCompCollectButtonClickedSignal : Signal<GenericRewardsPayloadData, AccumulatedRewardsPopupViewData?>;

/// <summary>A gift that makes up for something, in the backend's words: keys of texts, or the texts themselves.</summary>
public sealed class MassCompPopupView : AccumulatedRewardsPopupView
{
    public const string PopupName = "MassCompPopUp";

    public override void Initialize(GenericRewardsPayloadData data)
    {
        base.Initialize(data);
        var keys = AccumulatedRewardsPopupViewData;
        SignalBus.Get<MassCompPopupOpenedSignal>().Invoke(data, keys);
        ShowAsGiven(TitleText, keys.TitleId);
        ShowAsGiven(DescriptionText, keys.DescriptionId);
        ShowAsGiven(ButtonText, keys.ButtonTextId);
    }

    public override void Close()
    {
        SignalBus.Get<MassCompCollectButtonClickedSignal>().Invoke(RewardsPayloadData, AccumulatedRewardsPopupViewData);
        base.Close();
    }

    private static void ShowAsGiven(Label label, string? key) => label.Text = Text.Of(key ?? "", key ?? "");

    [Template(Folder + PopupName)]
    private static SceneObject Template() => new MassCompPopupView().Build(PopupName, Text.Of("COMPENSATION_TITLE"), Text.Of("COMPENSATION_TEXT"));
}
