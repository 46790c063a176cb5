namespace GamePlay.Manager;

public enum AdType { RewardVideo, Interstitial, Banner, Native }

/// <summary>Whether an advert broke in.</summary>
public enum InterstitialCallBackStatus { Show, Skip }
