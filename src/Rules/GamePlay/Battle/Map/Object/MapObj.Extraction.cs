using Engine.Drawing;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

// The way out: the landing place, and how the hero leaves.
public sealed partial class MapObj
{
    const float ShipDelay = 1.5f;
    const float LeaveDelay = 2;
    const float FlareTime = 0.4f;

    /// <summary>The distance from the landing place's middle that the hero needs for himself and his pets.</summary>
    static float PadReach => Constants.NEAR_PLAYER_DISTANCE_MIN + Companion.Between(Constants.NEAR_PLAYER_DISTANCE_MIN, PlayerCharState.ArmLength);

    SceneObject? flare;

    /// <summary>Places beside the landing place that no survivor has taken yet.</summary>
    readonly List<float> extractionXList = [];

    /// <summary>The landing place.</summary>
    public SceneObject transExtraction = null!;
    public SceneObject goSpaceship = null!;
    public CameraExtraction cameraExtraction = null!;
    public SceneObject? goWaitExtractionBg;

    /// <summary>The distance from the landing place at which survivors stand.</summary>
    public float extractionX;

    /// <summary>The distance between two survivors who wait there.</summary>
    public float extractionXOffset;

    /// <summary>The ship has been called.</summary>
    /// <param name="flare">Shows it the way, and goes out when it is there.</param>
    public void StartExtraction(SceneObject flare)
    {
        this.flare = flare;
        goWaitExtractionBg?.SetActive(true);
    }

    /// <summary>A free place for one survivor, as a distance from the landing place. Those who come late stand in the middle.</summary>
    public float GetExtractionX()
    {
        if (extractionXList.Count == 0) return 0;
        int place = Dice.Play.Int(0, extractionXList.Count);
        float x = extractionXList[place];
        extractionXList.RemoveAt(place);
        return x;
    }

    /// <summary>The ship has come: missiles clear the screen from the roofs down, then it takes everybody up. Runs while the battle is paused.</summary>
    public void OnExtractionArrive(Action callback)
    {
        battleManager.EndFight();
        ExtractionBomb.InitStatic();
        Camera camera = battleManager.sceneCamera;
        Vector4 screen = camera.View, view = camera.Drawn;
        PlayerCharState player = battleManager.units.GetPlayerChar()!;
        float spacing = Constants.EXTRACTION_BOMB_SPACING;
        // A wide window takes more of them, but no longer.
        float interval = Constants.EXTRACTION_BOMB_INTERVAL * (screen.Z - screen.X) / (view.Z - view.X);
        int half = (int)MathF.Ceiling((view.Z - view.X) / 2 / spacing) + 1;

        List<int> strikes = [.. Enumerable.Range(-half, 2 * half + 1)];
        RandomUtils.FisherYatesShuffle(strikes);
        (Vector2 place, float depth)[] places =
        [
            .. FindSkyStrikes(spacing).Select(static place => (place, place.Y)),
            .. strikes.Select(strike => FindRoof((view.X + view.Z) / 2 + spacing * strike)).OfType<Vector2>().Select(roof => (roof, view.Y)),
        ];
        for (int i = 0; i < places.Length; i++)
        {
            (Vector2 place, float depth) = places[i];
            After(interval * i, () => ExtractionBomb.Launch(place, depth));
        }
        After(interval * (places.Length - 1) + ShipDelay, () =>
        {
            AudioMgr.Instance.PlaySound("spaceship");
            goSpaceship.SetActive(true);
            goSpaceship.Position = goSpaceship.Position with { X = player.GetPosition().X };
            player.Cheer();
            if (flare != null) Tween.Fade(flare.GetOrAdd<CanvasGroup>(), 0, FlareTime);
            Board(player);
            After(LeaveDelay, callback);
        });
    }

    /// <summary>
    /// Places in the sky at which missiles burst. Whoever hangs there is hit before the ones for the others fly past him; a blast also takes all who
    /// are above it.
    /// </summary>
    List<Vector2> FindSkyStrikes(float spacing)
    {
        List<Vector2> strikes = [];
        foreach (UnitState unit in battleManager.units.units.Values.OrderBy(static unit => unit.GetPosition().Y))
        {
            Vector2 place = unit.GetPosition();
            bool isFalling = unit is EnemyCharState { dead: false } foe && foe.GetTileDir() == null;
            bool isInSky = FindRoof(place.X) is not { } roof || place.Y > roof.Y;
            bool isHit = strikes.Exists(strike => MathF.Abs(strike.X - place.X) < spacing / 2);
            if (isFalling && isInSky && !isHit && battleManager.sceneCamera.Sees(place)) strikes.Add(place);
        }
        return strikes;
    }

    /// <summary>Where something lands on the house that falls out of the sky. Null beside it, where nobody is.</summary>
    Vector2? FindRoof(float x)
    {
        bool isHouse = FindGround(new(x, maxBounds.Position.Y), out Vector2 roof) && roof.Y > roomList.Min(static room => room.Owner.Position.Y);
        return isHouse ? roof : null;
    }

    void PrepareExtraction()
    {
        goSpaceship.SetActive(false);
        cameraExtraction.Owner.SetActive(false);
        goWaitExtractionBg?.SetActive(false);
        if (extractionX < 0) return;
        int places = extractionXOffset > 0 ? (int)(2 * extractionX / extractionXOffset + 0.001f) : 0;
        for (int i = 0; i <= places; i++)
            if (i * extractionXOffset - extractionX is var place && MathF.Abs(place) > PadReach) extractionXList.Add(place);
    }

    /// <summary>Does something after some seconds of real time, unless the player leaves the battle meanwhile.</summary>
    void After(float seconds, Action action) => TimerMgr.Instance.AddSingleTimer(seconds, () =>
    {
        if (this.Exists()) action();
    });
}
