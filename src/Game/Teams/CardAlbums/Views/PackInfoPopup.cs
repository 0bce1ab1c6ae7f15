using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Explains card packs, and leads to the help page on them.</summary>
public sealed class PackInfoPopup : PopupViewBase, IPopupDataInitializable<TooltipAnalyticData>
{
    public const string Template = "Albums/PackInfo";

    private IBackendConfiguration _backend = null!;
    private TooltipAnalyticData _data;
    private string? _helpCenterUrl;

    [Inject]
    public void Inject(IConfigDefaultsService configDefaultsService, IBackendConfiguration backend) =>
        (_helpCenterUrl, _backend) = (configDefaultsService.GetClientDefault("pack_information_link", "cards/packs.html"), backend);

    public void Initialize(TooltipAnalyticData data)
    {
        _data = data with { ExtraAnalytics = data.ExtraAnalytics ?? new Dictionary<string, object?>() };
        SignalBus.Get<HelpCenterPopupDisplayed>().Invoke(_data);
    }

    public void OnButtonClick()
    {
        Report("learn_more");
        _backend.OpenPage(_helpCenterUrl);
    }

    public override void Close()
    {
        base.Close();
        Report("close");
    }

    private void Report(string clickedButton) => SignalBus.Get<HelpCenterPopupClicked>().Invoke(
        _data with { ExtraAnalytics = new Dictionary<string, object?>(_data.ExtraAnalytics!) { ["clicked_button"] = clickedButton } });

    [Template(Template)]
    private static SceneObject Build()
    {
        var view = new PackInfoPopup();
        return MessageLayout.Build(
            view, "Pack help", Text.Of("CARDS_PACKS_TITLE"), view.Close, RewardTray.Sparkling("icons/card-pack"), MessageLayout.Message(Text.Of("CARDS_PACKS_TEXT")),
            new SmallButton(Text.Of("CARDS_LEARN_MORE"), view.OnButtonClick, Tone.Blue, "icons/globe") { Name = "Learn more", Size = new(600, 128) });
    }
}
