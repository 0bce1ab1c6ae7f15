using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.SceneHelpers;

/// <summary>Fits a flat camera to boards or to the lobby. A size is half the height that the camera sees.</summary>
public sealed class CameraController(Camera camera) : Component
{
    public const float ReferenceRatio = Display.Height / Display.Width;

    private const float LobbySize = 5;
    private const float CellsForInterface = 8;

    private float _savedSize;

    public Camera Camera => camera;

    public float Size { get => camera.Height / 2; private set => camera.Height = value * 2; }

    private static float Aspect => (float)Display.PixelWidth / Display.PixelHeight;

    /// <summary>The screen's size, were it as high as the one that layouts are made for.</summary>
    public static Vector2 GetScaledScreenResolution() => new(Display.Height * Aspect, Display.Height);

    public void SetCameraClearFlags(ClearFlags flags) => camera.Clears = flags;

    public void SaveCurrentCameraSize() => _savedSize = Size;

    public void SetLastCameraOrthographicSize() => Size = _savedSize;

    public void SetCameraSizeForLobby() => Size = LobbySize;

    /// <summary>Fits the largest of the boards, whose corners are given in cells.</summary>
    public float SetOrthographicCameraSizeForDifferentRatio(IEnumerable<Corners> boards, BoardSettings settings) => Size = boards.Max(board =>
        Fit(Math.Max(1, (board.maxX - board.minX) / 2 + 2), (board.maxY - board.minY) / 2 + 1, settings));

    public float SetOrthographicCameraSizeForDifferentRatio(float xLength, float yLength, BoardSettings settings) =>
        Size = Fit(Math.Max(8, xLength + 1), yLength, settings);

    public float GetCurrentWidth() => 2 * Size * Aspect;

    public Corners GetWorldCornersOfScreen()
    {
        Vector3[] corners = [.. ((Vector3[])[new(1, 1, 0), new(1, 0, 0), new(0, 1, 0), new(0, 0, 0)]).Select(camera.ViewportToWorld)];
        var (most, least) = (corners.Aggregate(Vector3.Max), corners.Aggregate(Vector3.Min));
        return new(most.X, least.X, most.Y, least.Y);
    }

    protected override void OnStart() => Subscriptions.Of(this)
        .On<SaveCurrentCameraSizeSignal>(SaveCurrentCameraSize)
        .On<UpdateCameraSizeForLobbySignal>(SetCameraSizeForLobby)
        .On<UpdateLastCameraSizeSignal>(SetLastCameraOrthographicSize);

    private static float Fit(float halfWidth, float halfHeight, BoardSettings settings) => GameSettingsData.IsCameraZoom && settings.gridLenght != 0
        ? Math.Max(Math.Abs(halfWidth * settings.gridLenght) / Aspect, Math.Abs((halfHeight + CellsForInterface) * settings.gridLenght))
        : GameSettingsData.MaxCameraSize / Aspect / ReferenceRatio;
}

/// <summary>The camera sees something else than before.</summary>
public sealed class CameraSettingsChangedSignal : Signal;
