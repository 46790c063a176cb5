/*
 * Shows the life of the boss's current vehicle on a front and a back slider. RefreshVehicle runs
 * when a boss is set and when his life changes: it switches the bar on for a living vehicle, and
 * later slides both sliders to the new share.
 */
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;

namespace GamePlay.Panel;

// A second, smaller bar for what the boss rides in.
public sealed partial class UIBattleBossHp
{
    const float VehicleHideDelay = 0.8f;

    [Child] SceneObject goVehicle = null!;
    [Child] Text txtVehicle = null!;
    [Child] Slider sldVehicleHp = null!, sldVehicleBack = null!;
    Timer? vehicleTimer;

    void BindVehicle()
    {
        goVehicle.SetActive(false);
    }

    /// <summary>The bar begins full, and stays for a moment when the vehicle has fallen apart.</summary>
    void RefreshVehicle()
    {
        VehicleObj? vehicle = boss?.curVehicle;
        // No vehicle, or one without life, counts as 0; 30 of 120 gives 0.25.
        float life = vehicle?.GetHp() > 0 ? vehicle.GetHp() / (float)vehicle.GetMaxHp() : 0;
        if (life > 0 && !goVehicle.IsOn)
        {
            StopTimer(vehicleTimer);
            goVehicle.SetActive(true);
            Utils.SetLang(txtVehicle, vehicle!.config.Name!);
            sldVehicleHp.Value = sldVehicleBack.Value = life;
            return;
        }
        if (!goVehicle.IsOn || life == sldVehicleHp.Value) return;
        Slide(sldVehicleHp, life, TIME_HP_PLAY, 0);
        Slide(sldVehicleBack, life, TIME_BACK_PLAY, TIME_BACK_DELAY);
        // The back slider needs 0.1 + 0.4 seconds to empty, so it finishes before the bar hides at
        // 0.8.
        if (life <= 0) vehicleTimer = StartSingleTimer(VehicleHideDelay, () => goVehicle.SetActive(false));
    }

    static void Slide(Slider bar, float life, float seconds, float delay)
    {
        // Two running tweens would both write this bar's value.
        Tween.Kill(bar);
        Tween.Value(bar, bar.Value, life, seconds, value => bar.Value = value).Delay(delay);
    }
}
