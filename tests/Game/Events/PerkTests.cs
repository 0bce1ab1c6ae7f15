using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Events;

public sealed class PerkTests : IDisposable
{
    private const string Golden = "goldenFrameAndName";
    private const string Ticket = "additionalTicketDailyPuzzle";

    private readonly TestPerks _first = new();
    private readonly TestPerks _second = new();
    private readonly TestGame _game;

    public PerkTests() => _game = new TestGame { Level = 30, Bind = (Action<Container>)_first.BindTo + _second.BindTo }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_extra_ticket_stays_as_long_as_any_pass_grants_it()
    {
        var plain = BlueHeartsSystemData.MaxBlueLifeCount;
        _first.Add("AdditionalTicketDailyPuzzle");
        Assert.Equal(plain, BlueHeartsSystemData.MaxBlueLifeCount);

        _first.Add(Ticket);
        _second.Add(Ticket);
        _first.Remove(Ticket);
        Assert.Equal(plain + 1, BlueHeartsSystemData.MaxBlueLifeCount);
        _second.Remove(Ticket);
        Assert.Equal(plain, BlueHeartsSystemData.MaxBlueLifeCount);
    }

    [Fact]
    public void The_golden_frame_and_name_are_put_on_and_taken_off()
    {
        var credentials = _game.Get<IPlayerCredentialsService>();
        _first.Add("unknown", Golden);
        _second.Add(Golden);
        _second.Remove(Golden);
        Assert.Equal((1, true), (credentials.GetPlayerFrameIndex(), credentials.UseGoldenName));
        _first.Remove(Golden);
        Assert.Equal((0, false), (credentials.GetPlayerFrameIndex(), credentials.UseGoldenName));
    }
}
