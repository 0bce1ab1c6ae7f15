using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Lives;

// What the player sees of the bank.
public sealed partial class TeamsLivesPopup
{
    private static readonly Vector2 SheetSize = new(965, 1560);

    private readonly Label _count = new(name: "Free lives") { Inset = new(0, 0, 0, 12), Style = Lettering.On(Tone.Red, 88) };
    private readonly Label _inventory = new(name: "Inventory") { Size = new(560, 64), Style = Lettering.OneLine(50) with { Align = TextAlign.Left }, Color = Palette.Plum };
    private readonly Label _timer = new(name: "Time to next life") { Size = new(560, 56), Style = Lettering.OneLine(42) with { Align = TextAlign.Left }, Color = Palette.Violet };
    private readonly Label _status = new(name: "Status") { Dock = Side.Bottom, Offset = new(0, 268), Size = new(840, 60), Style = Lettering.OneLine(44), Color = Palette.Caption };
    private readonly RecyclingList _donations;
    private readonly Column _empty;
    private readonly BigButton _request;

    private TeamsLivesPopup()
    {
        _donations = new(() => new TeamsLifeDonationRowView(), ShowDonation, name: "Donations") { Inset = new(20, 20, 12, 12), RowLength = TeamsLifeDonationRowView.Height, Spacing = 16, Margin = 12 };
        _empty = new(32, "Empty")
        {
            Content =
            [
                new Picture("icons/heart") { Size = new(260), Alpha = 0.35f },
                new Label(name: "No lives") { Size = new(720, 170), Style = Lettering.Plain(50), Color = Palette.Violet },
            ],
        };
        _request = new(default, Request) { Name = "Ask for lives", Dock = Side.Bottom, Offset = new(0, 56) };
        CurrencyPanelVisibility = new(ShowCoin: false, ShowLife: true);
    }

    private static UserInfo? SenderOf(TeamLifeDonation donation) => donation.SenderProfile
        ?? (Teams.CurrentTeam is { } team && donation.SenderId != null && donation.TeamId == team.TeamId
            ? team.Members.Find(member => member.UserId == donation.SenderId)?.UserInfo
            : null);

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new TeamsLivesPopup();
        var summary = new Row(36, "Summary")
        {
            Dock = Side.Top, Offset = new(0, -104),
            Content =
            [
                new Picture("icons/heart") { Size = new(190), Shadow = 8, Content = [popUp._count] },
                new Column(10) { Align = Alignment.MiddleLeft, Content = [popUp._inventory, popUp._timer] },
            ],
        };
        var list = new Plate(Moulds.Well with { Top = Palette.Mist, Bottom = Palette.Haze }, "List") { Inset = new(40, 40, 320, 340), Content = [popUp._empty, popUp._donations] };
        var panel = new Panel(TeamsText.Get("Free Lives"), popUp.OnCloseButtonDown) { Size = SheetSize, Content = [summary, list, popUp._status, popUp._request] };
        return new Slot(Name) { Inset = default, Content = [new Dim(), panel, popUp] };
    }

    private void Render()
    {
        if (_lifetime == null)
            return;
        if (!Lives.IsAvailable)
        {
            CloseAutomatically();
            return;
        }

        var count = Lives.Donations.Count;
        (_empty.Active, _donations.Active) = (count == 0, count > 0);
        ((Label)_empty.Find("No lives")!).Text =
            TeamsText.Get(Teams.IsInTeam ? "There are no lives in your inbox.\nAsk your teammates!" : "Join a team to request free lives.");
        _donations.Show(count, keepPlace: true);
        UpdateCounters();
    }

    private void ShowDonation(Element row, int index)
    {
        var donation = Lives.Donations[index];
        ((TeamsLifeDonationRowView)row).Show(donation, Collect, SenderOf(donation));
    }

    private void UpdateCounters()
    {
        _inventory.Text = TeamsText.Get("Total free lives: {0}", "").TrimEnd();
        _count.Text = $"{Lives.Donations.Count}";
        _timer.Text = HasAllLives
            ? TeamsText.Get("Lives Full")
            : TeamsText.Get("Time to next life: {0}", TeamsLivesService.FormatCooldown(LifeSystemData.GetTimeLeftForClaimLife()));
        _donations.Interactable = !_closing && Lives.IsAvailable;

        // A pale button can still be pressed: it tells why it is pale.
        var cooldown = Lives.CooldownSeconds;
        var isActive = cooldown < 1 && !(Teams.IsInTeam && Lives.BankFullMax != null);
        (_request.Interactable, _request.Tone) = (!_requesting, isActive ? Tone.Green : Tone.Off);
        (_request.Icon.Art, _request.Icon.Active) = ("icons/clock", cooldown >= 1);
        _request.Text = cooldown >= 1 ? TeamsLivesService.FormatCooldownClock(cooldown) : TeamsText.Get("Request");
    }
}
