using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.SceneHelpers;

namespace Oravine.Game.Tests.Play;

public sealed class SceneHelperTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 5 }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_camera_fits_the_larger_board_and_returns_to_it_after_a_pop_up()
    {
        var controller = new CameraController(new());
        Stage.Add(new SceneObject { controller.Camera, controller });
        _game.Step();
        GameSettingsData.IsCameraZoom = true;
        Corners[] boards = [new(4, 0, 4, 0), new(4, 0, 200, 0)];
        Assert.Equal(109, controller.SetOrthographicCameraSizeForDifferentRatio(boards, new BoardSettings(1, default, default)));

        SignalBus.Get<SaveCurrentCameraSizeSignal>().Invoke();
        SignalBus.Get<UpdateCameraSizeForLobbySignal>().Invoke();
        Assert.Equal(5, controller.Size);
        SignalBus.Get<UpdateLastCameraSizeSignal>().Invoke();
        Assert.Equal(109, controller.Size);
    }

    [Fact]
    public void A_press_on_the_interface_is_told_only_to_who_hears_all()
    {
        var (input, heard) = (new InputManager(), new List<string>());
        Stage.Add(new SceneObject { input });
        input.UserButtonDown += _ => heard.Add("down");
        input.UserButtonDownAll += _ => heard.Add("any down");
        input.UserButtonUp += _ => heard.Add("up");

        _game.PressWhenReady("Play");
        Assert.Equal(["any down", "up"], heard);
    }

    [Fact]
    public void A_torque_turns_a_heavy_object_slowly()
    {
        var inertia = new AngularInertia { AngularSpeed = 0, Inertia = 2 };
        Stage.Add(new SceneObject { inertia });
        new AngularTorqueGenerator(inertia) { TorqueToAdd = -3000 }.AddTorque();
        _game.Run(1);
        Assert.InRange(inertia.CurrentRotationAngle, 329, 331);
    }
}
