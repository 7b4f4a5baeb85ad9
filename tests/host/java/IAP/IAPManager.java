package IAP;

import Host.Calls;

class IAPManager {
    static void staticInit() { Calls.text(); }
    static void staticUpdateAllPrices(String[] products) { Calls.text((Object) products); }
    static void staticPurchaseProduct(String product, boolean consumable) { Calls.text(product, consumable); }
    static void staticSetSystemAlert(int mode) { Calls.text(mode); }
    static void staticShowAlertPurchaseSuccess(String text) { Calls.text(text); }

    static native boolean jniIsConsumableProduct(String product);
    static native void jniUpdateAllPricesSuccess(String[] products, String[] prices);
    static native void jniUpdateAllPricesFailed();
    static native void jniPurchaseCompleted(String product, String order, boolean showAlert);
    static native void jniPurchaseCompletedQuantity(String product, String order, int quantity, boolean showAlert);
    static native void jniPurchaseCompletedMutiProducts(String[] products, String order, int quantity,
                                                        boolean showAlert);
    static native void jniPurchaseFailed(String product, int error);
    static native void jniPurchasePending();
}
